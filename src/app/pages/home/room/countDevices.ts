import { requireDeviceonNum } from "#app/catalogue/DataConvertCenter";
import { cardRecords } from "#app/pages/home/card/homeLists";

export interface DeviceCount {
  on: number;
  all: number;
}

/** Counts the devices of each room. The keys are room ids as strings. */
export function countDevices(): Map<string, DeviceCount> {
  const counts = new Map<string, DeviceCount>();
  for (const record of cardRecords()) {
    const roomId = String(record.roomId);
    const count = counts.get(roomId) ?? { on: 0, all: 0 };
    counts.set(roomId, count);
    count.all++;
    // A device without an on/off state is treated as on.
    if (requireDeviceonNum(record)) count.on++;
  }
  return counts;
}
