import { useEffect, useState } from "react";
import { EmittertType } from "../../base/EmittertType";
import { getHostinfo } from "../../communication/sync/getHostinfo";
import { AppData } from "../../model/AppData";
import type { PageProps } from "../../navigation/registers";
import { backgroundMusicSearchHost } from "../../platform/BackgroundMusicModule";
import { appText } from "../../translation/appText";
import { RefreshView } from "../../widgets/frames/RefreshView";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { useAppEvent } from "../../widgets/hooks/useAppEvent";
import { CommonCell_PTP } from "../../widgets/lists/CommonCell_PTP";
import { type AddDeviceRouteParams, openMusicHostForm } from "../scan/openAdding";
import "./addMusic.css";

/** Music hosts carry no code: they are found on the home's network. */
export function DevicesofBackgroundMusicDevice({ navigator, ...params }: PageProps & AddDeviceRouteParams) {
  const { sn, gatewayDeviceKey, isReplace, roomId, roomName } = params;
  const [hosts, show] = useState(AppData.BackgroundMusicDevList ?? []);
  useAppEvent(EmittertType.kHostIPDidReceiveNotification, (event) => {
    getHostinfo(event);
    show(AppData.BackgroundMusicDevList ?? []);
  });
  const [searches, setSearches] = useState(1);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each count is a search
  useEffect(backgroundMusicSearchHost, [searches]);

  return (
    <SettingsPage title={appText("选择设备")} navigator={navigator}>
      {hosts.length === 0 && (
        <div className="hostsearch" key={searches}>
          <RefreshView text={appText("重新搜索")} refresh={() => setSearches(searches + 1)} />
        </div>
      )}
      <div className="rows">
        {hosts.map((deviceInfo) => (
          <CommonCell_PTP
            key={deviceInfo["deviceId"]}
            title={deviceInfo["deviceName"]}
            leftImage="radioStation"
            rightImage="common_click_right"
            clickAction={() =>
              openMusicHostForm(navigator, { sn, gatewayDeviceKey, isReplace, roomId, roomName, deviceInfo })
            }
          />
        ))}
      </div>
    </SettingsPage>
  );
}
