import { useState } from "react";
import { deviceLearn } from "#app/communication/requests/SocketHttpAddRemote";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText, textInContext } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { AlertView } from "#app/widgets/dialogs/AlertView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { customKinds, openCustomRemoteEditor, type RemoteTeachingInputs } from "./customKinds";
import { type CustomKey, freeKeyCode, readKeys, upsertKey } from "./layout";
import { saveKeys } from "./saveKeys";
import "./remoteOwn.css";

/**
 * Codes for complete states are learned from the button press that leads to this state. These texts describe the press,
 * by the button's index in the template.
 */
const STEPS: Record<number, string> = {
  4: '"制热+中风+27℃"按下遥控器"+"按钮',
  5: '"排风+25℃"按下遥控器"+"按钮',
  6: '"制冷+中风+22℃"按下遥控器"+"按钮',
  7: '"除湿+22℃"按下遥控器"+"按钮',
};

/** Names a button, adds it to its remote, and teaches it. */
export function NewBtnLearnPage({
  navigator,
  btnInfo,
  data,
  index = -1,
  learnType,
  pushType,
}: PageProps & RemoteTeachingInputs) {
  /** Initial text of the dialog for the name, `undefined` after the name was confirmed. */
  const [proposedName, setProposedName] = useState<string | undefined>(btnInfo.name);
  /** The button as it was sent each time. The remote may have it already, because only a reply may have been lost. */
  const [sent] = useState<CustomKey[]>([]);
  const { sendRequest, loadingOverlay } = useRequest();

  const learn = (keyCode: number) =>
    sendRequest({
      title: appText("学习中"),
      // Users who can't find the button on their remote don't have to wait for the timeout.
      isOptional: true,
      send: (ok, fail) => deviceLearn({ deviceKey: data.masterDeviceKey, idType: 2, id: data.id!, keyCode }, ok, fail),
      okToast: appText("学习成功"),
    });
  const save = ([name = ""]: string[]) => {
    const isSent = (key: CustomKey) => sent.some((own) => own.keyCode === key.keyCode && own.name === key.name);
    const add = (keys: CustomKey[]) => {
      const others = keys.filter((key) => !isSent(key));
      const key = { ...btnInfo, name, keyCode: freeKeyCode(others, (sent.at(-1) ?? btnInfo).keyCode) };
      sent.push(key);
      return upsertKey(keys, key);
    };
    setProposedName(undefined);
    sendRequest({
      title: appText("保存中"),
      send: (ok, fail) => saveKeys(data, add, learnType, ok, fail),
      done: () => learn(sent.at(-1)!.keyCode),
      failed: () => setProposedName(name),
    });
  };
  const finish = () => {
    const { editor } = customKinds[learnType];
    const below = pushType && navigator.getCurrentRoutes().findLast(({ name }) => name === editor);
    if (below) navigator.popToRoute(below);
    else openCustomRemoteEditor(replacingNavigator(navigator), { btnList: readKeys(data.layout), data, learnType });
  };
  const step = STEPS[index];
  return (
    <SettingsPage
      title={appText("遥控器匹配")}
      navigator={navigator}
      actionText={appText("完成")}
      onAction={finish}
      className="teaching"
    >
      <Picture name="guide_teach" />
      <p>
        {appText("指示灯亮起后，将遥控器对准红外转发器，请在")}
        <b>{appText(step ?? "10秒内")}</b>
        {!step && appText("按下要学习的按键。")}
      </p>
      {proposedName !== undefined && (
        <AlertView
          visible
          title={textInContext("heading", "按键名称")}
          titleOfTextinputList={[""]}
          textValueArray={[proposedName]}
          placeholderArray={[appText("请输入名称")]}
          maxLengthArray={[20]}
          okButtonText={appText("开始学习")}
          okButtonAction={save}
          cancleButtonAction={() => navigator.pop()}
        />
      )}
      {loadingOverlay}
    </SettingsPage>
  );
}
