import type { DeviceRecord, Fields } from "#app/base/records";
import { _getSwitchState } from "#app/catalogue/switchState";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";

/** Delay that a fan coil needs between heating and electric heating (ms). */
const PAUSE = 800;

/** Timers for pending second commands, by device. They also run after the view has closed. */
const waiting = new Map<string, ReturnType<typeof setTimeout>[]>();

/** Cancels the second command. Called when the user sends another command to the device. */
export function cancelElectricHeating({ deviceKey }: DeviceRecord): void {
  waiting.get(deviceKey)?.forEach(clearTimeout);
  waiting.delete(deviceKey);
}

/**
 * Starts electric heating with two commands, because a fan coil accepts it only while it heats. Returns the first one,
 * and sends the second one later.
 */
export function startElectricHeating(record: DeviceRecord, command: Fields): Fields {
  const { deviceKey } = record;
  const login = session.number;
  const wasOn = _getSwitchState(record);
  const goOn = () => {
    // The device may have been switched off elsewhere, for example on its card.
    const isOff = wasOn && !_getSwitchState(AppData.deviceMap.get(deviceKey) ?? record);
    if (!isOff && session.number === login) sendDeviceCommand(record, command);
  };
  waiting.set(deviceKey, [...(waiting.get(deviceKey) ?? []), setTimeout(goOn, PAUSE)]);
  return { model: "heat" };
}
