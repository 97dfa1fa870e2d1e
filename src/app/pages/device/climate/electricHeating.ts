import type { DeviceRecord, Fields } from "#app/base/records";
import { _getSwitchState } from "#app/catalogue/switchState";
import { AppData } from "#app/model/AppData";
import { bindToLogin } from "#app/model/session";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";

/** Delay that a fan coil needs between heating and electric heating (ms). */
const HEATING_DELAY_MS = 800;

/** Timers for pending second commands, by device. They also run after the view has closed. */
const pendingTimers = new Map<string, ReturnType<typeof setTimeout>[]>();

/** Cancels the second command. Called when the user sends another command to the device. */
export function cancelElectricHeating({ deviceKey }: DeviceRecord): void {
  pendingTimers.get(deviceKey)?.forEach(clearTimeout);
  pendingTimers.delete(deviceKey);
}

/**
 * Starts electric heating with two commands, because a fan coil accepts it only while it heats. Returns the first one,
 * and sends the second one later.
 */
export function scheduleElectricHeating(record: DeviceRecord, command: Fields): Fields {
  const { deviceKey } = record;
  const wasOn = _getSwitchState(record);
  const sendSecondCommand = bindToLogin(() => {
    // The device may have been switched off elsewhere, for example on its card.
    const isOff = wasOn && !_getSwitchState(AppData.deviceMap.get(deviceKey) ?? record);
    if (!isOff) sendDeviceCommand(record, command);
  });
  pendingTimers.set(deviceKey, [
    ...(pendingTimers.get(deviceKey) ?? []),
    setTimeout(sendSecondCommand, HEATING_DELAY_MS),
  ]);
  return { model: "heat" };
}
