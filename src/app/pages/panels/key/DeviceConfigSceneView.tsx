import { useState } from "react";
import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { existsInHome } from "#app/automation/editorItem";
import type { KeySceneInputs } from "#app/automation/openKeyScene";
import { toastShow } from "#app/base/toast";
import type { PageProps } from "#app/navigation/screenRegistries";
import { KeyActions } from "#app/pages/panels/KeyActions";
import { appText, textInContext } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { homeNotLoadedText, useIsCloudHomeLoaded } from "#app/widgets/hooks/useIsCloudHomeLoaded";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";

type Inputs = PageProps & KeySceneInputs;

function Form({ navigator, isReady, ...edit }: Inputs & { isReady: boolean }) {
  const [selected, setItems] = useState(edit.read);
  useModelEvents("device", "vdevice");
  const items = selected.filter(existsInHome);
  const { sendRequest, ...request } = useRequest();
  const save = () => {
    if (!isReady) return toastShow(homeNotLoadedText());
    if (items.length === 0) return toastShow(appText("请先添加设备"));
    sendRequest({
      title: appText("保存中"),
      send: (ok, fail) => edit.save(items, ok, fail),
      done: () => navigator.pop(),
    });
  };
  const { changed, page } = useEditorPage({
    navigator,
    text: appText("您将要退出此(情景模式)页面，是否保存对此页面的修改？"),
    save,
    request,
  });
  return (
    <SettingsPage title={textInContext("editor", "情景模式")} {...page}>
      <EditableWhenReady isReady={isReady}>
        <KeyActions
          navigator={navigator}
          clause={appText("点击按键执行以下动作")}
          deviceType={edit.deviceType}
          gatewayDeviceKey={edit.gatewayDeviceKey}
          isContainType
          items={items}
          setItems={setItems}
          changed={changed}
        />
      </EditableWhenReady>
    </SettingsPage>
  );
}

/** Edits the actions that a button triggers. */
export function DeviceConfigSceneView(props: Inputs) {
  const isReady = useIsCloudHomeLoaded();
  return <Form key={String(isReady)} {...props} isReady={isReady} />;
}
