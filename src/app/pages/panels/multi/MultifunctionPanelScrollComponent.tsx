import { useState } from "react";
import { deleteScreen } from "#app/automation/panel/multifunctionCommands";
import { isCloudLogin } from "#app/base/flags";
import type { DeviceRecord } from "#app/base/records";
import type { PanelScreen } from "#app/catalogue/panels/multifunctionPanel";
import { type SettingsViewProps, settingsViews } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { TwoTabs } from "#app/widgets/frames/TwoTabs";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { MultifunctionPanelScreen } from "./MultifunctionPanelScreen";
import { MultifunctionScreens } from "./MultifunctionScreens";
import { useScreens } from "./useScreens";

const TABS = ["虚拟设备", "屏幕配置"] as const;

/** Settings of a multifunction panel: the lamps on its own channels, and its screens. */
export function MultifunctionPanelScrollComponent(props: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { navigator, deviceData } = props;
  const { deviceKey } = deviceData;
  const [tab, setTab] = useState<(typeof TABS)[number]>(TABS[0]);
  const [toDelete, setToDelete] = useState<PanelScreen>();
  const { panel, isLoaded, loadingOverlay: loading } = useScreens(deviceData);
  const { sendRequest, loadingOverlay } = useRequest();

  const remove = (screen: PanelScreen) => {
    setToDelete(undefined);
    sendRequest({
      send: (ok, fail) => deleteScreen(deviceKey, screen, ok, fail),
      okToast: appText("删除屏幕成功"),
    });
  };
  const Channels = settingsViews.get("VirtualConfigView");
  return (
    <>
      <TwoTabs tabs={TABS} selected={tab} choose={setTab} />
      <div hidden={tab !== "虚拟设备"}>
        <Channels {...props} />
      </div>
      {tab === "屏幕配置" && (
        <MultifunctionScreens
          panel={panel}
          isLoaded={isLoaded}
          note={isCloudLogin() ? appText("长按删除屏幕") : undefined}
        >
          {(screen) => (
            <MultifunctionPanelScreen
              key={screen.screen_id}
              navigator={navigator}
              deviceKey={deviceKey}
              screen={screen}
              longPressToDelete={() => setToDelete(screen)}
            />
          )}
        </MultifunctionScreens>
      )}
      <PopUpBoxModal
        visible={toDelete !== undefined}
        tipMessage={appText("是否删除此屏幕")}
        cancleButtonAction={() => setToDelete(undefined)}
        okButtonAction={() => remove(toDelete!)}
      />
      {loading}
      {loadingOverlay}
    </>
  );
}
