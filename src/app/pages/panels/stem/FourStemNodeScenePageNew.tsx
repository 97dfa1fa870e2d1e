import { useState } from "react";
import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { existsInHome } from "#app/automation/editorItem";
import { trackItemChanges } from "#app/automation/panel/trackItemChanges";
import { SceneDeviceLinkDecode, toKeyActions } from "#app/automation/SceneFormatUtil";
import { isCloudLogin } from "#app/base/flags";
import { toastShow } from "#app/base/toast";
import { commandTarget } from "#app/catalogue/commandTarget";
import { stateOf } from "#app/model/stateInfo";
import type { PageProps } from "#app/navigation/screenRegistries";
import { KeyActions } from "#app/pages/panels/KeyActions";
import { appText } from "#app/translation/appText";
import { DeleteButton } from "#app/widgets/controls/DeleteButton";
import { SegmentedControl } from "#app/widgets/controls/SegmentedControl";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { homeNotLoadedText, useIsCloudHomeLoaded } from "#app/widgets/hooks/useIsCloudHomeLoaded";
import { useLiveDevice } from "#app/widgets/hooks/useLiveDevice";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";
import {
  clearCommand,
  configureContact,
  dryContacts,
  findStoredState,
  saveContactState,
  sceneCommand,
  TRANSMISSION_MODES,
} from "./dryContacts";
import type { ContactSceneInputs } from "./openDryContact";

type Inputs = PageProps & ContactSceneInputs;

function Form({ navigator, node, contactState, saved, isReady }: Inputs & { isReady: boolean }) {
  const [contact] = useState(() => dryContacts(stateOf(node).configuration)[contactState.contact - 1]!);
  const stored = findStoredState(contact, contactState.signal, contactState.state);
  const [transmissionMode, setTransmissionMode] = useState(Number(stored?.["channel_mode"] ?? 0));
  const [selected, setItems] = useState(() => SceneDeviceLinkDecode(stored?.["scene_mode_ctrl_collection"]));
  useModelEvents("device", "vdevice");
  const items = selected.filter(existsInHome);
  const { sendRequest, ...request } = useRequest();
  const { gatewayKey, deviceKey } = commandTarget(node);

  const commandFor = (name: string) =>
    sceneCommand(deviceKey, { ...contactState, name }, transmissionMode, toKeyActions(items));
  const [versionToSend] = useState(() => trackItemChanges(commandFor(contact.name).configuration));

  const closePage = () => navigator.pop();
  const title = appText("正在保存");
  const save = () => {
    if (!isReady) return toastShow(homeNotLoadedText());
    sendRequest({
      title,
      send: (ok, fail) => saveContactState(commandFor(contactState.name), versionToSend, ok, fail),
      done() {
        saved?.();
        closePage();
      },
    });
  };
  const clear = () =>
    sendRequest({
      title,
      send: (ok, fail) => configureContact(clearCommand(deviceKey, contactState.contact, contactState.state), ok, fail),
      done: closePage,
    });
  const { changed, page } = useEditorPage({
    navigator,
    text: appText("您将要退出此(按键配置)页面，是否保存对此页面的修改？"),
    save,
    request,
  });
  return (
    <SettingsPage title={appText("编辑按键")} {...page}>
      <EditableWhenReady isReady={isReady}>
        <div className="rows">
          <div className="row">
            <span className="one">{appText("控制方式")}</span>
            <SegmentedControl
              texts={TRANSMISSION_MODES.map(appText)}
              selected={transmissionMode}
              choose={(mode) => {
                changed();
                setTransmissionMode(mode);
              }}
              label={appText("控制方式")}
            />
          </div>
        </div>
        <KeyActions
          navigator={navigator}
          canReverse
          deviceType="touchControl"
          gatewayDeviceKey={gatewayKey}
          items={items}
          setItems={setItems}
          changed={changed}
        />
        {stored && isCloudLogin() && <DeleteButton title={appText("清除按键配置")} onPress={clear} />}
      </EditableWhenReady>
    </SettingsPage>
  );
}

/** Edits the actions that are triggered when a contact of a node changes to a state. */
export function FourStemNodeScenePageNew(props: Inputs) {
  const isReady = useIsCloudHomeLoaded();
  const node = useLiveDevice(props.node);
  return <Form key={String(isReady)} {...props} node={node} isReady={isReady} />;
}
