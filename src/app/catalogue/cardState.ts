import { isGatewayLogin } from "#app/base/flags";
import type { Fields, HomeRecord } from "#app/base/records";
import { isOffline } from "#app/model/isOffline";
import { session } from "#app/model/session";
import { stateOf } from "#app/model/stateInfo";
import type { IconState } from "#app/picture/picture";
import { appText } from "#app/translation/appText";
import { onOffText } from "./actions";
import { callHook } from "./callHook";
import { returnString } from "./climateWords";
import { isVirtual, stateKeyOf } from "./commandTarget";
import { GroupFilter } from "./GroupFilter";
import { isBoundToHouse, isCollectorMeter, isRailMeter } from "./kindGroups";
import { meterReading } from "./meterReading";

/** For kinds and states without an on/off value. It is truthy, so conditions treat it as on. */
export const NO_SWITCH_STATE = "无开关状态";
export type OnOff = boolean | typeof NO_SWITCH_STATE;

const UNKNOWN_PICTURE = "unknown_device";

const isShownOffline = (record: HomeRecord): boolean =>
  isOffline(record, isBoundToHouse(record) ? "offline" : "offlineState");

/** Returns the icon for device lists. */
export function requireDeviceStateImage(record: HomeRecord): string {
  const picture = isShownOffline(record) ? record.attachInfo?.iconOffline : record.attachInfo?.iconOnline;
  return picture ?? UNKNOWN_PICTURE;
}

/** Returns the icon for cards and control pages, which depends on the state. */
export function requireDeviceOnOffStateImage(record: HomeRecord): string | undefined {
  const offline = isOffline(record);
  if (isCollectorMeter(record)) return "collectorMeter";
  return offline ? (record.attachInfo?.iconOffline ?? UNKNOWN_PICTURE) : callHook(record, "icon");
}

const onOff = (value: unknown): OnOff => (value === undefined || value === null ? NO_SWITCH_STATE : Boolean(value));

export function requireDeviceOnOffState(record: HomeRecord): OnOff {
  const reading = isRailMeter(record) && meterReading(record);
  if (reading) return Boolean(reading["switch_ch1"]);
  return isOffline(record) ? false : onOff(callHook(record, "onOffState"));
}

/**
 * Like `requireDeviceOnOffState`, for counting the devices that are on. Returns false for kinds that aren't counted.
 */
export function requireDeviceonNum(record: HomeRecord): OnOff {
  if (isOffline(record) || !record.attachInfo?.isCountDevice || !record.attachInfo.onOffState) return false;
  return onOff(callHook(record, "onOffState"));
}

/** Returns the state text of a card, `undefined` if the device is offline. */
export const setCardState = (record: HomeRecord): string | undefined =>
  isOffline(record) ? undefined : callHook(record, "switchStateString");

/**
 * Returns the state in which an icon is drawn, `undefined` for on. Kinds without an on/off value have "plain". Decide
 * this only here, so that all screens agree.
 */
export function iconStateOf(record: HomeRecord): IconState | undefined {
  const sign = callHook(record, "iconOverride");
  // An alarm stays until it is reported as over: the sensor may be asleep, or cut off by the fire.
  if (sign === "alarm") return sign;
  if (isShownOffline(record)) return "offline";
  if (sign) return sign;
  const state = requireDeviceOnOffState(record);
  if (state === NO_SWITCH_STATE) return "plain";
  return state ? undefined : "off";
}

/** Whether the text of a card omits that the device is off. Climate devices only show mode and temperature. */
const omitsOff = ({ attachInfo }: HomeRecord, switchState: OnOff, cardState: string | undefined): boolean =>
  attachInfo?.groupFilterType === GroupFilter.TYPE_GROUP_FILTER_AIR.groupFilterType &&
  !switchState &&
  cardState?.startsWith(onOffText(false)) === false;

/** A remote has no state that could be old, because the app doesn't know whether the appliance is on. */
const isRemote = (record: HomeRecord): boolean => isVirtual(record) && !record.attachInfo?.onOffState;

/**
 * Whether a record's state may be old although the phone is connected: a gateway can't be asked for states, so they are
 * those of the last load from the cloud until the device reports.
 */
export const isStateStale = (record: HomeRecord): boolean =>
  isGatewayLogin() && !isRemote(record) && !session.knownDevices.includes(stateKeyOf(record).slice(2));

/** Returns the content of a device's card. */
export function cardContent(record: HomeRecord) {
  const look = iconStateOf(record);
  const leftImage = requireDeviceOnOffStateImage(record);
  const switchState = requireDeviceOnOffState(record);
  const cardState = setCardState(record);
  const isOffLine = isOffline(record);
  const isOffAdded = omitsOff(record, switchState, cardState);
  // An alarm isn't hidden, even if it may be old.
  const isStale = look !== "alarm" && isStateStale(record);
  if (look !== "alarm" || !isOffLine) {
    return { look, leftImage, switchState, cardState, isOffAdded, isOffLine, isStale };
  }
  const alarm = `${callHook(record, "switchStateString")}|${getDeviceOfflineText(record)}`;
  return { look, leftImage, switchState: NO_SWITCH_STATE, cardState: alarm, isOffLine: false, isStale };
}

/** Returns mode, temperature, speed and humidity in one line, `undefined` if the device is offline. */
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

/** Returns whether an offline device is only asleep, and will wake up to report. */
export function isAsleep(record: HomeRecord): boolean {
  const metadata = stateOf(record)["metadata"] as Fields | undefined;
  return record.attachInfo?.wakesToReport === true && Boolean(metadata?.["sn"] && metadata["softwareVersion"]);
}

/** "离线" or "休眠", translated. */
export const getDeviceOfflineText = (record: HomeRecord): string => appText(isAsleep(record) ? "休眠" : "离线");

/** Returns the display width of a card text: Chinese characters count 2. */
export function getsActualStrLength(text = ""): number {
  let length = text.length;
  for (let at = 0; at < text.length; at++) if (text[at]! > "\x7f" || text[at] === "^") length++;
  return length;
}
