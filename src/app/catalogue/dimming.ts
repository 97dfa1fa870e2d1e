import type { Fields, HomeRecord } from "#app/base/records";
import { stateOf } from "#app/model/stateInfo";
import { isVirtual } from "./commandTarget";
import { switchField, targetField } from "./kinds/channels";

/** Channels of a controller that support dimming. */
const DIMMED = [1, 2];

/** Returns the number of a controller's channel, `undefined` for a lamp. */
const channelOf = (record: HomeRecord): number | undefined => (isVirtual(record) ? Number(record.channel) : undefined);

/** Returns the field for the brightness, in the state and in commands. */
export function brightnessField(record: HomeRecord): string {
  const channel = channelOf(record);
  return channel === undefined ? "diming" : targetField(channel);
}

/** Returns the brightness in percent, 0 if it is missing or an empty string. */
export const brightnessOf = (record: HomeRecord): number =>
  Number(stateOf(record).function[brightnessField(record)]) || 0;

/**
 * Returns a value that changes with each new report. For a channel this is only its brightness, because its master
 * reports for all channels.
 */
export const reportMarker = (record: HomeRecord): unknown =>
  DIMMED.includes(channelOf(record) ?? 0) ? brightnessOf(record) : record;

/** Returns the command that sets the brightness, `undefined` if the channel can't be dimmed. */
export function dimCommand(record: HomeRecord, percent: number): Fields | undefined {
  const channel = channelOf(record);
  if (channel === undefined) return { switch_ch1: percent > 0, diming: percent };
  return DIMMED.includes(channel) ? { [targetField(channel)]: percent } : undefined;
}

/**
 * Returns the command of the on and off buttons. A lamp without a brightness is switched on with 100 %. Colored lamps
 * keep their color. `chosen` contains values that the user has just selected and the lamp hasn't reported yet.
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
