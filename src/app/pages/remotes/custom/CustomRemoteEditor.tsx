import { useState } from "react";
import { noop } from "#app/base/noop";
import { deleteKeyCodeInfraredVirtualDevice } from "#app/communication/requests/DeviceRequests";
import type { SuccessCallback } from "#app/communication/rest/Fetch";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { RoundKey } from "#app/widgets/controls/RoundKey";
import { AlertView } from "#app/widgets/dialogs/AlertView";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { CustomKeys } from "./CustomKeys";
import { currentKeysOf } from "./currentKeysOf";
import { customKinds, openTemplate, type RemoteEditorInputs } from "./customKinds";
import { gridKeysOf } from "./gridKeysOf";
import { type CustomKey, upsertKey } from "./layout";
import { saveKeys } from "./saveKeys";

/** Renames and deletes the buttons of a custom remote, and opens the page for adding more. */
export function CustomRemoteEditor({
  navigator,
  btnList = [],
  data,
  learnType,
  pushType,
}: PageProps & RemoteEditorInputs) {
  const [shown, show] = useState(btnList);
  const [selected, select] = useState<{ key: CustomKey; isRenamed?: boolean }>();
  const { sendRequest, loadingOverlay } = useRequest();
  useAppEvent("refreshEditView", (keys) => show(keys as CustomKey[]));

  const save = (change: (keys: CustomKey[]) => CustomKey[], saved: (ok: SuccessCallback) => void, onError = noop) => {
    select(undefined);
    sendRequest({
      title: appText("正在保存"),
      send: (ok, fail) => saveKeys(data, change, learnType, () => saved(ok), fail),
      failed() {
        show(currentKeysOf(data));
        onError();
      },
    });
  };
  const rename = ([name = ""]: string[]) => {
    const key = { ...selected!.key, name };
    save(
      (keys) => upsertKey(keys, key),
      (ok) => ok(),
      () => select({ key, isRenamed: true }),
    );
  };
  const remove = ({ keyCode }: CustomKey) => {
    const others = (keys: CustomKey[]) => keys.filter((other) => other.keyCode !== keyCode);
    show(others);
    const { masterDeviceKey: deviceKey, id } = data;
    save(others, (ok) => {
      // The button is deleted, even if the cloud couldn't delete its code.
      const onDeleted = () => ok();
      deleteKeyCodeInfraredVirtualDevice({ deviceKey, id, idType: 2, keyCode }, onDeleted, onDeleted);
    });
  };
  const menu = [
    { title: "重命名", act: (key: CustomKey) => select({ key, isRenamed: true }) },
    { title: "删除", act: remove },
  ];
  const add = () => {
    if (pushType) openTemplate(navigator, learnType, { data, pushType });
    // The page below is the template from which the first button was added.
    else navigator.pop();
  };
  const { keys, hasPad } = gridKeysOf({ btnList: shown, learnType });
  const exists = (code: number) => shown.some(({ keyCode }) => keyCode === code);
  return (
    <SettingsPage
      title={appText("自定义")}
      navigator={navigator}
      actionText={appText("完成")}
      onAction={navigator.popToTop}
      className="remotepage owneditor"
    >
      <div className="lesson">
        <Picture name={customKinds[learnType].picture} />
        <Picture name="guide_teach" />
      </div>
      <CustomKeys
        keys={keys}
        pad={hasPad ? { tap: noop, isLearned: exists } : undefined}
        tap={noop}
        longPress={({ code }) => select({ key: shown.find(({ keyCode }) => keyCode === code)! })}
      >
        <RoundKey label={appText("添加")} picture="key_plus" className="editing" onClick={add} />
      </CustomKeys>
      <BottomSelectedModal
        isShow={selected !== undefined && !selected.isRenamed}
        title={appText("编辑")}
        dataList={menu}
        clickAction={({ act }) => act(selected!.key)}
        cancelAction={() => select(undefined)}
      />
      {selected?.isRenamed && (
        <AlertView
          visible
          title={appText("重命名")}
          titleOfTextinputList={[""]}
          textValueArray={[selected.key.name]}
          maxLengthArray={[20]}
          okButtonAction={rename}
          cancleButtonAction={() => select(undefined)}
        />
      )}
      {loadingOverlay}
    </SettingsPage>
  );
}
