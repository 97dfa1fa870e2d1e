import { DeviceType, type TypeName } from "#app/base/DeviceType";
import type { DialogField, NumberSettings } from "#app/base/dialogForm";
import { integerParser } from "#app/base/integerParser";
import { appText } from "#app/translation/appText";
import type { EditedRecord } from "./kindGroups";
import { vrvSettings } from "./vrvSettings";

const noPoint = { pattern: /\./, error: appText("不能包含小数点") };

const seconds = (channel: number, label: string): DialogField => ({
  label,
  key: `diming_delay_time_ch${channel}`,
  read: integerParser(0, 10),
  maxLength: 2,
  placeholder: appText("时间范围 0~10 秒"),
  error: appText("时间范围 0~10 秒"),
});

const brightness = (channel: number, label: string, error: string): DialogField => ({
  label,
  key: `backlight_brightness_ch${channel}`,
  read: integerParser(1, 100),
  maxLength: 3,
  standard: 25,
  placeholder: appText("范围1~100"),
  error,
});

const backlight = (...fields: DialogField[]): NumberSettings => ({
  title: appText("请输入背光亮度值"),
  fields,
  forbidden: noPoint,
  closesAt: "error",
});

const first = brightness(1, appText(" 1通道"), appText("1通道范围1~100"));
const second = brightness(2, appText(" 2通道"), appText("2通道范围1~100"));

/**
 * Dialogs for kinds with a few numbers to set: how fast a lamp dims, the backlight of a switch, the addresses of a VRV.
 * Not a part of the descriptors, which load with the first screen: only the page that edits a device needs them.
 */
const SETTINGS: Record<string, NumberSettings> = {
  [DeviceType.TYPE_GRADUAL_DIMMING_LAMP]: {
    title: appText("请输入亮度渐变时间"),
    fields: [seconds(1, appText("第一路:")), seconds(2, appText("第二路:"))],
    forbidden: noPoint,
    closesAt: "forbidden",
  },
  [DeviceType.TYPE_ONE_TOUCH_SWITCH_5A_CONTROL]: backlight(first),
  [DeviceType.TYPE_TWO_TOUCH_SWITCH_5A_CONTROL]: backlight(first, second),
} satisfies Partial<Record<TypeName, NumberSettings>>;

export const numberSettings = (record: EditedRecord): NumberSettings | undefined =>
  SETTINGS[record.deviceType ?? ""] ?? vrvSettings(record);
