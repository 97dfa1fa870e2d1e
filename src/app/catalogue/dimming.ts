import type { Fields, HomeRecord } from "#app/base/records";
import { stateOf } from "#app/model/stateInfo";
import { isVirtual } from "./commandTarget";
import { switchField, targetField } from "./kinds/channels";

/** Channels of a controller that can be dimmed. */
const DIMMED = [1, 2];

/** The number of a controller's channel; a lamp has none. */
const channelOf = (record: HomeRecord): number | undefined => (isVirtual(record) ? Number(record.channel) : undefined);

/** The field that holds its brightness, in its state and in what it is told. */
export function brightnessField(record: HomeRecord): string {
  const channel = channelOf(record);
  return channel === undefined ? "diming" : targetField(channel);
}

/** Brightness in percent; none and an empty text count as 0. */
export const brightnessOf = (record: HomeRecord): number =>
  Number(stateOf(record).function[brightnessField(record)]) || 0;

/** What counts as a new report: for a channel only its own brightness, since its master reports for all. */
export const reportMarker = (record: HomeRecord): unknown =>
  DIMMED.includes(channelOf(record) ?? 0) ? brightnessOf(record) : record;

/** What sets the brightness; nothing for a channel that can't be dimmed. */
export function dimCommand(record: HomeRecord, percent: number): Fields | undefined {
  const channel = channelOf(record);
  if (channel === undefined) return { switch_ch1: percent > 0, diming: percent };
  return DIMMED.includes(channel) ? { [targetField(channel)]: percent } : undefined;
}

/**
 * What the buttons send: a lamp that goes on without a brightness gets the full one, and keeps its colour, if it has any.
 * What a finger has just `chosen` isn't reported yet.
 */
export function lampCommand(
  record: HomeRecord,
  isOn: boolean,
  chosen: { light?: number; color?: string } = {},
): Fields {
  const channel = channelOf(record);
  if (channel !== undefined) return { [switchField(channel)]: isOn };
  const { light = brightnessOf(record), color = stateOf(record).function["color"] } = chosen;
  return { switch_ch1: isOn, diming: isOn ? light || 100 : light, color };
}
