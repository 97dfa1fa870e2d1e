import type { VdeviceRecord } from "#app/base/records";
import { VdeviceType } from "#app/base/VdeviceType";

type Channel = Partial<VdeviceRecord>;

/** The virtual devices of a device's channels, in order. */
export const channels = (...entries: [alias: string, type: keyof typeof VdeviceType][]): Channel[] =>
  entries.map(([alias, type]) => ({ alias, type: Number(VdeviceType[type]) }));

/** Channels for `count` lamps of the same type. */
export const lampChannels = (count: number, type: keyof typeof VdeviceType = "V_TYPE_LAMP"): Channel[] =>
  channels(...Array.from({ length: count }, (_, index) => [`灯光${index + 1}`, type] as [string, typeof type]));
