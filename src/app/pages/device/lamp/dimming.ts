import type { Fields, HomeRecord } from "../../../base/records";
import { isVirtual } from "../../../catalogue/DataConvertCenter";
import { stateOf } from "../../../model/stateInfo";

/** A brightness as a number; none and an empty text count as 0. */
export const percentOf = (value: unknown): number => Number(value) || 0;

/** The number of a controller's channel; a dimming lamp has none. */
const channelOf = (record: HomeRecord): number | undefined => (isVirtual(record) ? Number(record.channel) : undefined);

const TARGETS: Record<number, string> = { 1: "diming_target_ch1", 2: "diming_target_ch2" };

/** Brightness in percent, and whether the lamp is on: a controller's channel is on when it has a brightness. */
export function dimmingOf(record: HomeRecord): { dimming: number; isOn: boolean } {
  const state = stateOf(record).function;
  const channel = channelOf(record);
  if (channel === undefined) return { dimming: percentOf(state["diming"]), isOn: state["switch_ch1"] === true };
  const dimming = percentOf(state[TARGETS[channel] ?? ""]);
  return { dimming, isOn: dimming !== 0 };
}

/** What counts as a new report: for a channel only its own brightness, since its master reports for all. */
export const newsOf = (record: HomeRecord): unknown =>
  (channelOf(record) ?? 0) in TARGETS ? dimmingOf(record).dimming : record;

/** What sets the brightness; nothing for a channel that can't be dimmed. */
export function dimCommand(record: HomeRecord, percent: number): Fields | undefined {
  const channel = channelOf(record);
  if (channel === undefined) return { switch_ch1: percent > 0, diming: percent };
  const target = TARGETS[channel];
  return target ? { [target]: percent } : undefined;
}

/** What the buttons send: a lamp that goes on without a brightness gets the full one. */
export function lampCommand(record: HomeRecord, isOn: boolean): Fields {
  const channel = channelOf(record);
  if (channel !== undefined) return { [`switch_ch${channel}`]: isOn };
  const { dimming } = dimmingOf(record);
  return { switch_ch1: isOn, diming: isOn ? dimming || 100 : dimming };
}
