import { DeviceType } from "#app/base/DeviceType";
import type { Fields, HomeRecord } from "#app/base/records";
import { isOffline } from "#app/model/isOffline";
import { stateOf } from "#app/model/stateInfo";
import type { IconState } from "#app/picture/picture";
import { appText } from "#app/translation/appText";
import { callHook } from "./callHook";
import { returnString } from "./climateWords";
import { isVirtual } from "./commandTarget";
import { isBoundToHouse, isCollectorMeter, isRailMeter } from "./kindGroups";
import { meterReading } from "./meterReading";

/** Kinds and states without an on/off value; counts as on wherever it is tested. */
export const NO_SWITCH_STATE = "无开关状态";
export type OnOff = boolean | typeof NO_SWITCH_STATE;

const UNKNOWN_PICTURE = "unknown_device";

/** These wake only to report, and being asleep is no fault. */
const SLEEPERS: readonly unknown[] = [DeviceType.TYPE_WATER, DeviceType.TYPE_SMOKE, DeviceType.TYPE_SOS_WIFI_BUTTON];

const isGone = (record: HomeRecord): boolean => isOffline(record, isBoundToHouse(record) ? "offline" : "offlineState");

/** Picture for device lists. */
export function requireDeviceStateImage(record: HomeRecord): string {
  const picture = isGone(record) ? record.attachInfo?.iconOffline : record.attachInfo?.iconOnline;
  return picture ?? UNKNOWN_PICTURE;
}

/** State picture for cards and control pages. */
export function requireDeviceOnOffStateImage(record: HomeRecord): string | undefined {
  const offline = isOffline(record);
  if (isCollectorMeter(record)) return "collectorMeter";
  return offline ? (record.attachInfo?.iconOffline ?? UNKNOWN_PICTURE) : callHook(record, "icon");
}

const onOff = (answer: unknown): OnOff => (answer === undefined || answer === null ? NO_SWITCH_STATE : Boolean(answer));

export function requireDeviceOnOffState(record: HomeRecord): OnOff {
  const reading = isRailMeter(record) && meterReading(record);
  if (reading) return Boolean(reading["switch_ch1"]);
  return isOffline(record) ? false : onOff(callHook(record, "onOffState"));
}

/** The same, for the count of what is on: false for kinds that are not counted. */
export function requireDeviceonNum(record: HomeRecord): OnOff {
  if (isOffline(record) || !record.attachInfo?.isCountDevice || !record.attachInfo.onOffState) return false;
  return onOff(callHook(record, "onOffState"));
}

/** State text of a card; none when offline. */
export const setCardState = (record: HomeRecord): string | undefined =>
  isOffline(record) ? undefined : callHook(record, "switchStateString");

/**
 * How a record's state picture looks. The one place that tells on (the picture's own look), off, out of reach, stopped and
 * alarm apart; what has no on or off stays pale.
 */
export function iconStateOf(record: HomeRecord): IconState | undefined {
  const sign = callHook(record, "sign");
  // Sensors sleep between reports, and a fire may have cut the line: an alarm lasts until it is told to be over.
  if (sign === "alarm") return sign;
  if (isGone(record)) return "offline";
  if (sign) return sign;
  const state = requireDeviceOnOffState(record);
  if (state === NO_SWITCH_STATE) return "plain";
  return state ? undefined : "off";
}

/** What a device's card shows. */
export function cardContent(record: HomeRecord) {
  const look = iconStateOf(record);
  const leftImage = requireDeviceOnOffStateImage(record);
  const switchState = requireDeviceOnOffState(record);
  const cardState = setCardState(record);
  const isOffLine = isOffline(record);
  if (look !== "alarm" || !isOffLine) return { look, leftImage, switchState, cardState, isOffLine };
  const alarm = `${callHook(record, "switchStateString")}|${getDeviceOfflineText(record)}`;
  return { look, leftImage, switchState: NO_SWITCH_STATE, cardState: alarm, isOffLine: false };
}

/** Mode, temperature, speed and humidity in one line; none when offline. */
export function setCardStates(record: HomeRecord): string | undefined {
  if (isOffline(record)) return undefined;
  if (isVirtual(record)) return "";
  const state = stateOf(record).function;
  const parts = {
    model: returnString,
    temperature: (value: unknown) => `${value}℃`,
    fan_speed: returnString,
    humidness: String,
  };
  return Object.entries(parts)
    .map(([field, text]) => (field in state ? `|${text(state[field])}` : ""))
    .join("");
}

/** Whether a device that is out of reach will wake by itself when there is something to tell. */
export function isAsleep(record: HomeRecord): boolean {
  const metadata = stateOf(record)["metadata"] as Fields | undefined;
  return SLEEPERS.includes(record.deviceType) && Boolean(metadata?.["sn"] && metadata["softwareVersion"]);
}

/** "离线" or "休眠", translated. */
export const getDeviceOfflineText = (record: HomeRecord): string => appText(isAsleep(record) ? "休眠" : "离线");

/** Display length of a card text: Chinese characters count 2. */
export const getsActualStrLength = (text = ""): number =>
  text.split("").reduce((length, unit) => length + (unit > "\x7f" || unit === "^" ? 2 : 1), 0);
