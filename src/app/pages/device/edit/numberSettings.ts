import { DeviceType } from "../../../base/DeviceType";
import { appText } from "../../../translation/appText";
import type { NumberDialogProps, NumberField } from "../../../widgets/dialogs/NumberDialog";

type NumberSettings = Pick<NumberDialogProps, "title" | "fields" | "pointFault" | "closesAt">;

const pointFault = appText("不能包含小数点");

const seconds = (channel: number, label: string): NumberField => ({
  label,
  key: `diming_delay_time_ch${channel}`,
  range: [0, 10],
  placeholder: appText("时间范围 0~10 秒"),
  fault: appText("时间范围 0~10 秒"),
});

const brightness = (channel: number, label: string, fault: string): NumberField => ({
  label,
  key: `backlight_brightness_ch${channel}`,
  range: [1, 100],
  standard: 25,
  placeholder: appText("范围1~100"),
  fault,
});

const backlight = (...fields: NumberField[]): NumberSettings => ({
  title: appText("请输入背光亮度值"),
  fields,
  pointFault,
  closesAt: "fault",
});

const first = brightness(1, appText(" 1通道"), appText("1通道范围1~100"));
const second = brightness(2, appText(" 2通道"), appText("2通道范围1~100"));

/** Kinds with a few numbers to set: how fast a lamp dims, how bright a switch's own light is. */
export const numberSettings: Record<string, NumberSettings> = {
  [DeviceType.TYPE_GRADUAL_DIMMING_LAMP]: {
    title: appText("请输入亮度渐变时间"),
    fields: [seconds(1, appText("第一路:")), seconds(2, appText("第二路:"))],
    pointFault,
    closesAt: "point",
  },
  [DeviceType.TYPE_ONE_TOUCH_SWITCH_5A_CONTROL]: backlight(first),
  [DeviceType.TYPE_TWO_TOUCH_SWITCH_5A_CONTROL]: backlight(first, second),
};
