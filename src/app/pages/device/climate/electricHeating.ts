import type { DeviceRecord, Fields } from "../../../base/records";
import { session } from "../../../model/session";
import { writeFunction } from "../../../widgets/controls/writeFunction";

/** How long a fan coil needs between heating and electric heating (ms). */
const PAUSE = 800;

/** Devices that are to heat electrically, also when their view has closed meanwhile. */
const wanted = new Set<string>();

/** Told whenever something else is wanted of the device: what hasn't gone out yet stays here. */
export const callOffElectric = ({ deviceKey }: DeviceRecord): void => void wanted.delete(deviceKey);

/** A fan coil takes electric heating only while it heats, so it hears of it in two steps. Gives the first. */
export function heatElectrically(record: DeviceRecord, command: Fields): Fields {
  const login = session.number;
  wanted.add(record.deviceKey);
  setTimeout(() => {
    if (wanted.has(record.deviceKey) && session.number === login) writeFunction(record, command);
  }, PAUSE);
  return { model: "heat" };
}
