import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { replaceClassInTag, UNSET_CLASS } from "#app/catalogue/classTag";
import type { Navigator } from "#app/navigation/stack";
import { openEnergyClasses } from "#app/pages/device/openEnergyClasses";
import { appText, textInContext } from "#app/translation/appText";
import { AlertView } from "#app/widgets/dialogs/AlertView";
import { useEnergyClasses } from "#app/widgets/hooks/useEnergyClasses";

/** Entry for a custom class. */
const CUSTOM = "自定义";

interface ClassRowOptions {
  /** Default classes for an account that has none. */
  defaultClasses?: readonly string[];
  /** Text of the loading overlay while the classes are loaded. */
  title?: string;
}

/** Row for the energy class of a new device. Render `dialog`, and `loadingOverlay`, which is for the classes. */
export function useClassRow(navigator: Navigator, { defaultClasses = [], title }: ClassRowOptions = {}) {
  const { classes = [], setClasses, loadingOverlay } = useEnergyClasses(undefined, title);
  const [selected, setSelected] = useState("");
  const [isDialogOpen, setDialogOpen] = useState(false);

  // Classes of the account are stored by their name, the default ones in the user's language.
  const names =
    classes.length > 0
      ? classes
      : defaultClasses.map((name) => (name === CUSTOM ? name : textInContext("energy", name).trim()));
  const row = {
    label: appText("选择分项："),
    value: selected ? appText(selected) : appText("请选择分项"),
    choices: [
      ...names.map((name) =>
        name === CUSTOM
          ? { title: appText(CUSTOM), choose: () => setDialogOpen(true) }
          : { title: appText(name), isSelected: name === selected, choose: () => setSelected(name) },
      ),
      { title: appText(CUSTOM), choose: () => openEnergyClasses(navigator, { changeBlock: setClasses }) },
      { title: appText("取消"), choose: () => setSelected("") },
    ],
  };
  const confirm = ([name = ""]: string[]) => {
    setDialogOpen(false);
    if (name) setSelected(name);
    else toastShow(appText("分类名称不能为空"));
  };
  const dialog = isDialogOpen && (
    <AlertView
      visible
      title={appText("自定义分类")}
      titleOfTextinputList={[""]}
      placeholderArray={[appText("请输入自定义分类名称")]}
      maxLengthArray={[28]}
      isNullable
      okButtonAction={confirm}
      cancleButtonAction={() => setDialogOpen(false)}
    />
  );
  return { row, dialog, loadingOverlay, tag: replaceClassInTag({}, selected || UNSET_CLASS) };
}
