import { useEffect, useState } from "react";
import { asString } from "#app/base/asString";
import type { Fields } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { type AddDeviceRouteParams, openMusicHostForm } from "#app/pages/adding/form/openAdding";
import { openDeviceEditor } from "#app/pages/device/openDeviceEditor";
import { backgroundMusicSearchHost } from "#app/platform/BackgroundMusicModule";
import { appText } from "#app/translation/appText";
import { PageNote } from "#app/widgets/controls/PageNote";
import { RefreshView } from "#app/widgets/frames/RefreshView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useMusicHostUpdates } from "#app/widgets/hooks/useMusicHostUpdates";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import "./addMusic.css";

interface MusicHostsInputs extends AddDeviceRouteParams {
  type?: "backgroundMusicDevice";
}

/** Lists the music hosts in the home's network. They have no code to scan. */
export function DevicesofBackgroundMusicDevice({ navigator, ...inputs }: PageProps & MusicHostsInputs) {
  const { sn, gatewayDeviceKey, isReplace, roomId, roomName } = inputs;
  useMusicHostUpdates();
  const hosts = AppData.BackgroundMusicDevList ?? [];
  const [searches, setSearches] = useState(1);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new count starts a search
  useEffect(backgroundMusicSearchHost, [searches]);

  useModelEvents("device");
  const deviceOf = ({ deviceId }: Fields) => AppData.deviceMap.get(String(deviceId));
  const added = hosts.filter(deviceOf);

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
            title={asString(deviceInfo["deviceName"])}
            leftImage="radioStation"
            leftLook="plain"
            rightButton={added.includes(deviceInfo) && <span className="val">{appText("已添加")}</span>}
            rightImage="common_click_right"
            clickAction={() =>
              openMusicHostForm(navigator, { sn, gatewayDeviceKey, isReplace, roomId, roomName, deviceInfo })
            }
          />
        ))}
      </div>
      {added.length > 0 && (
        <>
          <PageNote text={appText("已添加的主机，选好房间后才会有卡片：")} />
          <div className="rows">
            {added.map((host) => (
              <CommonCell_PTP
                key={host["deviceId"]}
                title={`${asString(host["deviceName"])} · ${appText("添加房间")}`}
                rightImage="common_click_right"
                clickAction={() => openDeviceEditor(navigator, deviceOf(host)!)}
              />
            ))}
          </div>
        </>
      )}
    </SettingsPage>
  );
}
