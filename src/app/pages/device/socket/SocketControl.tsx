import type { DeviceRecord } from "#app/base/records";
import { socketReading } from "#app/catalogue/socketReading";
import { isOffline } from "#app/model/isOffline";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { LoadingView } from "#app/widgets/dialogs/LoadingView";
import { READINGS, readingText } from "./readings";
import { SocketCurves } from "./SocketCurves";
import { SwitchRow } from "./SwitchRow";
import { useSocket } from "./useSocket";
import "#app/pages/device/metering.css";
import "./socket.css";

/** No toast: the switch changes back, which is enough. */
const showNoToast = () => {};

/** Control view of a socket: its current readings, its energy use, and a switch if it has one. */
export function SocketControl({ data }: ControlViewProps<DeviceRecord>) {
  const { isOn, isBusy, toggle } = useSocket(data, showNoToast);
  const { isSwitched } = data.attachInfo!.socket!;
  const reading = socketReading(data);
  return (
    <div className="metering socket">
      {isSwitched && <SwitchRow isOn={isOn} toggle={toggle} />}
      <div className={isOffline(data) ? "figures gone" : "figures"}>
        {READINGS.map((row) => {
          const text = readingText(reading, row, isOn);
          return (
            <div key={row.key}>
              <b className={text === undefined ? "unknown" : undefined}>{text ?? "-"}</b>
              <small>{row.label}</small>
            </div>
          );
        })}
      </div>
      {isSwitched && (
        <div className="row">
          <b>{appText("用电曲线")}</b>
        </div>
      )}
      <SocketCurves record={data} />
      <LoadingView isShow={isBusy} title="" />
    </div>
  );
}
