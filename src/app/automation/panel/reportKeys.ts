import type { ComponentType } from "react";
import type { DeviceRecord } from "#app/base/records";
import { LazyScreen, type LoadScreen } from "#app/navigation/LazyScreen";

/** Props of the view in which the user selects the buttons of a panel that trigger a linkage. */
export interface ReportKeysProps {
  /** The record in the model. */
  device: DeviceRecord;
  /** Codes of the selected buttons, in the order of selection. */
  selected: readonly number[];
  change(codes: number[]): void;
}

const views = new Map<string, LazyScreen<ReportKeysProps>>();

/** The registry of these views, by name. */
export const reportKeys = {
  add(rows: Record<string, LoadScreen<ReportKeysProps>>): void {
    for (const [name, load] of Object.entries(rows)) views.set(name, new LazyScreen(load));
  },
  get: (name = ""): ComponentType<ReportKeysProps> | undefined => views.get(name)?.Screen,
};
