import type { ComponentType } from "react";
import type { DeviceRecord } from "#app/base/records";
import { LazyScreen, type Load } from "#app/navigation/LazyScreen";

/** The inputs of a panel's drawing in which people choose the keys that start a linkage. */
export interface ReportKeysProps {
  /** The model's own record. */
  device: DeviceRecord;
  /** The codes of the chosen keys, in the order in which they were chosen. */
  chosen: readonly number[];
  change(codes: number[]): void;
}

const views = new Map<string, LazyScreen<ReportKeysProps>>();

/** The drawings, by the type name of the panel. */
export const reportKeys = {
  add(rows: Record<string, Load<ReportKeysProps>>): void {
    for (const [type, load] of Object.entries(rows)) views.set(type, new LazyScreen(load));
  },
  get: (type: string | undefined): ComponentType<ReportKeysProps> | undefined => views.get(type ?? "")?.Screen,
};
