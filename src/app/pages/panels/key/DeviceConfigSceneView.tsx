import { useState } from "react";
import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { existsInHome } from "#app/automation/editorItem";
import type { KeySceneEdit } from "#app/automation/openKeyScene";
import { toastShow } from "#app/base/toast";
import type { PageProps } from "#app/navigation/screenRegistries";
import { KeyActions } from "#app/pages/panels/KeyActions";
import { appText, textInContext } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { homeNotLoadedText, useIsCloudHomeLoaded } from "#app/widgets/hooks/useIsCloudHomeLoaded";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { useUnsavedChangesPrompt } from "#app/widgets/hooks/useUnsavedChangesPrompt";

type Inputs = PageProps & KeySceneEdit;

function Form({ navigator, route, isReady, ...edit }: Inputs & { isReady: boolean }) {
  const [selected, setItems] = useState(edit.read);
  useModelEvents("device", "vdevice");
  const items = selected.filter(existsInHome);
  const { ask, cover, isBusy } = useRequest();
  const leave = () => navigator.remove(route);
  const save = () => {
    if (!isReady) return toastShow(homeNotLoadedText());
    if (items.length === 0) return toastShow(appText("请先添加设备"));
    ask({ title: appText("保存中"), send: (ok, fail) => edit.save(items, ok, fail), done: leave });
  };
  const { changed, guard, question } = useUnsavedChangesPrompt({
    text: appText("您将要退出此(情景模式)页面，是否保存对此页面的修改？"),
    save,
    leave,
    isSaving: isBusy,
  });
  return (
    <SettingsPage title={textInContext("editor", "情景模式")} navigator={navigator} act={save} {...guard}>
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
      {question}
      {cover}
    </SettingsPage>
  );
}

/** Edits the actions that a button triggers. */
export function DeviceConfigSceneView(props: Inputs) {
  const isReady = useIsCloudHomeLoaded();
  return <Form key={String(isReady)} {...props} isReady={isReady} />;
}
