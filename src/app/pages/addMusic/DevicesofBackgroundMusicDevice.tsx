import { useEffect, useState } from "react";
import type { Fields } from "../../base/records";
import { textOf } from "../../base/textOf";
import { AppData } from "../../model/AppData";
import type { PageProps } from "../../navigation/registers";
import { backgroundMusicSearchHost } from "../../platform/BackgroundMusicModule";
import { appText } from "../../translation/appText";
import { PageNote } from "../../widgets/controls/PageNote";
import { RefreshView } from "../../widgets/frames/RefreshView";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { useModel } from "../../widgets/hooks/useModel";
import { useMusicHosts } from "../../widgets/hooks/useMusicHosts";
import { CommonCell_PTP } from "../../widgets/lists/CommonCell_PTP";
import { openDeviceEditor } from "../device/openDeviceEditor";
import { type AddDeviceRouteParams, openMusicHostForm } from "../scan/openAdding";
import "./addMusic.css";

/** Music hosts carry no code: they are found on the home's network. */
export function DevicesofBackgroundMusicDevice({ navigator, ...params }: PageProps & AddDeviceRouteParams) {
  const { sn, gatewayDeviceKey, isReplace, roomId, roomName } = params;
  useMusicHosts();
  const hosts = AppData.BackgroundMusicDevList ?? [];
  const [searches, setSearches] = useState(1);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each count is a search
  useEffect(backgroundMusicSearchHost, [searches]);

  useModel("device");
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
            title={textOf(deviceInfo["deviceName"])}
            leftImage="radioStation"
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
                title={`${textOf(host["deviceName"])} · ${appText("添加房间")}`}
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
