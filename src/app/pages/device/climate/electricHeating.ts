import type { DeviceRecord, Fields } from "#app/base/records";
import { _getSwitchState } from "#app/catalogue/switchState";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";

/** How long a fan coil needs between heating and electric heating (ms). */
const PAUSE = 800;

/** Second steps that haven't gone out yet, by device; they do also when its view has closed. */
const waiting = new Map<string, ReturnType<typeof setTimeout>[]>();

/** Told when something else is wanted of the device. */
export function cancelElectricHeating({ deviceKey }: DeviceRecord): void {
  waiting.get(deviceKey)?.forEach(clearTimeout);
  waiting.delete(deviceKey);
}

/** A fan coil takes electric heating only while it heats, so it hears of it in two steps. Gives the first. */
export function startElectricHeating(record: DeviceRecord, command: Fields): Fields {
  const { deviceKey } = record;
  const login = session.number;
  const wasOn = _getSwitchState(record);
  const goOn = () => {
    // It may have been switched off elsewhere, for instance on its card.
    const isOff = wasOn && !_getSwitchState(AppData.deviceMap.get(deviceKey) ?? record);
    if (!isOff && session.number === login) sendDeviceCommand(record, command);
  };
  waiting.set(deviceKey, [...(waiting.get(deviceKey) ?? []), setTimeout(goOn, PAUSE)]);
  return { model: "heat" };
}
