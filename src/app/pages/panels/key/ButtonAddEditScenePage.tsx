import { useState } from "react";
import { existsInHome } from "#app/automation/editorItem";
import { KeyEditor } from "#app/automation/KeyEditor";
import { clearKeyOperation, type KeyPlace, keyOperations } from "#app/automation/panel/keyOperations";
import { SceneDeviceLinkDecode, toKeyActions } from "#app/automation/SceneFormatUtil";
import { SCENE_KEY } from "#app/catalogue/panels/keyTypes";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { KeyActions } from "#app/pages/panels/KeyActions";
import { appText } from "#app/translation/appText";
import { homeNotLoadedText, useIsCloudHomeLoaded } from "#app/widgets/hooks/useIsCloudHomeLoaded";
import { useModelEvents } from "#app/widgets/hooks/useModel";

type Inputs = PageProps & KeyPlace;

function Form({ navigator, isReady, ...place }: Inputs & { isReady: boolean }) {
  const operations = keyOperations(place);
  const [{ initial, opened, actions }] = useState(() => operations.read(place));
  const [selected, setItems] = useState(() => SceneDeviceLinkDecode(actions));
  useModelEvents("device", "vdevice");
  const items = selected.filter(existsInHome);
  const findError = () => {
    if (!isReady) return homeNotLoadedText();
    return items.length === 0 ? appText("请配置条件") : undefined;
  };
  const buttonFields = () => ({ button_type: SCENE_KEY, scene_mode_ctrl_collection: toKeyActions(items) });
  return (
    <KeyEditor
      navigator={navigator}
      isReady={isReady}
      isNew={place.buttonId === undefined}
      initial={initial}
      opened={opened}
      {...(operations.picture && { picture: operations.picture })}
      screens={operations.screens?.(place)}
      rule={operations.rules.scene}
      findError={findError}
      send={(draft, ok, fail) => operations.save(place, draft, buttonFields(), ok, fail)}
      saved={place.saved}
      clear={clearKeyOperation(place)}
    >
      {(changed) => (
        <KeyActions
          navigator={navigator}
          clause={operations.clause?.(place) ?? appText("点击按键执行以下动作")}
          deviceType="touchControl"
          // A gateway with a screen is its own gateway.
          gatewayDeviceKey={AppData.deviceMap.get(place.deviceKey)?.gatewayDeviceKey ?? place.deviceKey}
          items={items}
          setItems={setItems}
          changed={changed}
        />
      )}
    </KeyEditor>
  );
}

/** Edits a button that triggers actions of devices. */
export function ButtonAddEditScenePage(props: Inputs) {
  const isReady = useIsCloudHomeLoaded();
  return <Form key={String(isReady)} {...props} isReady={isReady} />;
}
