import { useState } from "react";
import { trackChanges } from "#app/automation/trackChanges";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { PageNote } from "#app/widgets/controls/PageNote";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { type RouterRequest, useHomeRouter } from "#app/widgets/hooks/useHomeRouter";
import { blurTextField } from "#app/widgets/inputs/blurTextField";
import { RouterItem } from "./RouterItem";
import {
  isRowShown,
  ROWS_SAVED_TOGETHER,
  type RouterForm,
  type RouterRow,
  type RouterValues,
  routerFormError,
  saveWarnings,
  toFormValues,
  visibleValues,
} from "./routerForms";
import "./router.css";

interface RouterFormPageProps {
  navigator: Navigator;
  title: string;
  form: RouterForm;
  /** The settings that the router has sent. */
  data: Fields;
  /** Requests the router's current settings. */
  read: RouterRequest["send"];
  /** Returns how to save these values. `newest` is the router's reply to `read`. */
  saving(values: RouterValues, newest: Fields): Pick<RouterRequest, "send" | "isTerse">;
  /** Note about a side effect of saving. */
  note?: string;
}

/** Form for the settings of a router. The page closes when the router has accepted them. */
export function RouterFormPage({ navigator, title, form, data, read, saving, note }: RouterFormPageProps) {
  const [initialValues] = useState(() => toFormValues(form, data));
  const [values, setValues] = useState(initialValues);
  const allRows = form.flatMap((section) => section.rows);
  const visible = (edited: RouterValues) => visibleValues(allRows, edited);
  const [changes] = useState(() => trackChanges(visible(initialValues), { linked: ROWS_SAVED_TOGETHER }));
  const [openRow, setOpenRow] = useState<RouterRow>();
  const [warnings, setWarnings] = useState<string[]>([]);
  const { sendRouterRequest, ...request } = useHomeRouter();
  const change = ({ name }: RouterRow, value: string) => {
    changed();
    setValues((previous) => ({ ...previous, [name]: value }));
  };
  const close = () => setOpenRow(undefined);
  const choose = (row: RouterRow) => {
    blurTextField();
    setOpenRow(row);
  };

  const save = () => {
    blurTextField();
    const error = routerFormError(form, values);
    if (error) {
      toastShow(appText(error.text ?? "请选择一项"));
      if (error.row.choices) setOpenRow(error.row);
      return;
    }
    const newWarnings = saveWarnings(form, initialValues, values);
    if (newWarnings.length > 0) setWarnings(newWarnings);
    else send();
  };
  const send = () => {
    const failToast = appText("设置失败");
    const saveInto = (newest: Fields) => {
      const merged = changes.merge(visible(values), toFormValues(form, newest));
      changes.markSent(visible(values));
      sendRouterRequest({
        // The router may have sent a value that can't be saved.
        ...saving(routerFormError(form, merged) ? values : merged, newest),
        failToast,
        done() {
          toastShow(appText("设置成功"));
          navigator.pop();
        },
      });
    };
    // The router only takes all settings together: keep what another phone has changed since the page was opened.
    sendRouterRequest({ send: read, isTerse: true, failToast, done: saveInto });
  };
  const { changed, page } = useEditorPage({ navigator, save, request, isLocal: true });
  const closeWarnings = () => setWarnings([]);
  return (
    <SettingsPage title={appText(title)} isShowRightBtnSpecial className="routerform" {...page}>
      {form.map(({ title: head = "", rows }) => (
        <section key={head}>
          {head && <h2 className="cap">{appText(head)}</h2>}
          <div className="rows">
            {rows
              .filter((row) => isRowShown(row, values))
              .map((row) => (
                <RouterItem
                  key={row.name}
                  row={row}
                  value={values[row.name] ?? ""}
                  change={(value) => change(row, value)}
                  clickAction={() => choose(row)}
                />
              ))}
          </div>
        </section>
      ))}
      {note && <PageNote text={appText(note)} />}
      <BottomSelectedModal
        isShow={openRow !== undefined}
        title={appText(openRow?.label ?? "")}
        dataList={Object.entries(openRow?.choices ?? {}).map(([code, choice]) => ({
          title: choice,
          code,
          isSelected: values[openRow!.name] === code,
        }))}
        clickAction={({ code }) => {
          close();
          change(openRow!, code);
        }}
        cancelAction={close}
      />
      <PopUpBoxModal
        visible={warnings.length > 0}
        tipMessage={warnings.map(appText).join("\n\n")}
        cancleButtonAction={closeWarnings}
        okButtonAction={() => {
          closeWarnings();
          send();
        }}
      />
    </SettingsPage>
  );
}
