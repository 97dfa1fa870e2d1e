import { useState } from "react";
import { Editable } from "#app/automation/Editable";
import { isThere } from "#app/automation/editorItem";
import type { KeySceneEdit } from "#app/automation/openKeyScene";
import { toastShow } from "#app/base/toast";
import type { PageProps } from "#app/navigation/registers";
import { KeyActions } from "#app/pages/panels/KeyActions";
import { appText, textAbout } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { notThereYet, useCloudHome } from "#app/widgets/hooks/useCloudHome";
import { useModel } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { useSaveQuestion } from "#app/widgets/hooks/useSaveQuestion";

type Inputs = PageProps & KeySceneEdit;

function Form({ navigator, route, isReady, ...edit }: Inputs & { isReady: boolean }) {
  const [chosen, setItems] = useState(edit.read);
  useModel("device", "vdevice");
  const items = chosen.filter(isThere);
  const { ask, cover, isBusy } = useRequest();
  const leave = () => navigator.remove(route);
  const save = () => {
    if (!isReady) return toastShow(notThereYet());
    if (items.length === 0) return toastShow(appText("请先添加设备"));
    ask({ title: appText("保存中"), send: (ok, fail) => edit.save(items, ok, fail), done: leave });
  };
  const { changed, guard, question } = useSaveQuestion({
    text: appText("您将要退出此(情景模式)页面，是否保存对此页面的修改？"),
    save,
    leave,
    isSaving: isBusy,
  });
  return (
    <SettingsPage title={textAbout("editor", "情景模式")} navigator={navigator} act={save} {...guard}>
      <Editable isReady={isReady}>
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
      </Editable>
      {question}
      {cover}
    </SettingsPage>
  );
}

/** What devices do when a key is pressed. */
export function DeviceConfigSceneView(props: Inputs) {
  const isReady = useCloudHome();
  return <Form key={String(isReady)} {...props} isReady={isReady} />;
}
