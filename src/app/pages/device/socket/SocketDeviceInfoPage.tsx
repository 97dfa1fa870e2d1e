import { useEffect, useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { socketReading } from "#app/catalogue/socketReading";
import { getSocketDeviceInfo } from "#app/communication/requests/SocketHttpAddRemote";
import { failureText } from "#app/communication/rest/failureText";
import { GlobalStyles } from "#app/look/GlobalStyles";
import { AppData } from "#app/model/AppData";
import { deepCopy } from "#app/model/DataOperationTool";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useRecordRevision } from "#app/widgets/hooks/useModel";
import { openSocketRemote } from "./openSocketRemote";
import { READINGS, readingText } from "./readings";
import { SocketCurves } from "./SocketCurves";
import { SwitchRow } from "./SwitchRow";
import { useSocket } from "./useSocket";
import "#app/pages/device/metering.css";
import "./socket.css";

function SocketInfo({ data }: { data: DeviceRecord }) {
  const { isOn, toggle } = useSocket(data);
  const { isSwitched, isWifi } = data.attachInfo!.socket!;
  const canSwitch = isSwitched && isWifi;
  const reading = socketReading(data);
  return (
    <div className="rest metering socket">
      {isSwitched && !isOn && <p className="closed">{appText("设备已关闭，数据将不再更新")}</p>}
      <div className="rows">
        {canSwitch && <SwitchRow isOn={isOn} toggle={toggle} />}
        {READINGS.map((row) => {
          const text = readingText(reading, row, isOn || !canSwitch);
          return (
            <div className="row" key={row.key}>
              <Picture
                name={`icon_${row.key}_on`}
                look={isOn ? GlobalStyles.socketOnColor : GlobalStyles.socketOffColor}
                size={24}
              />
              <span className="one">{row.name + appText("：") + (text === undefined ? "N/A" : text + row.unit)}</span>
            </div>
          );
        })}
        <div className="row">
          <span className="one">{appText("曲线展示")}</span>
          <Picture name="common_down" size={20} />
        </div>
        <SocketCurves record={data} />
      </div>
    </div>
  );
}

/** Page with all readings of a socket. */
export function SocketDeviceInfoPage({ navigator, deviceKey }: PageProps & { deviceKey: string }) {
  useRecordRevision(`d:${deviceKey}`);
  const record = AppData.deviceMap.get(deviceKey);
  const [remotes, setRemotes] = useState<number>();
  useEffect(() => {
    getSocketDeviceInfo(
      deviceKey,
      (list) => setRemotes(list.length),
      (failure) => toastShow(failureText(failure)),
    );
  }, [deviceKey]);
  const { maxVirtualNumber = 0 } = record?.attachInfo ?? {};
  return (
    <div className="settings">
      <TitleView
        title={record?.alias}
        navigator={navigator}
        isShowMenu={false}
        isShowRightBtn={remotes !== undefined && remotes < maxVirtualNumber}
        isWordRightBtn={false}
        rightAddButtonAction={() => openSocketRemote(navigator, record!)}
      />
      {record && <SocketInfo data={deepCopy(record)} />}
    </div>
  );
}
