import { expect, test, vi } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";
import { vLampObj } from "#app/catalogue/kinds/channels";
import { dooyaCurtainObj, specialpencloseCurtainObj } from "#app/catalogue/kinds/curtains";
import { colorLampObj } from "#app/catalogue/kinds/lamps";
import { actionLabel, creatObjForVirtualDevice, withSwitchAction } from "./editorItem";

vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: vi.fn() }));

const item = (attachInfo: AttachInfo, action: Fields) =>
  creatObjForVirtualDevice({ vdeviceId: 7, masterDeviceKey: "M", channel: 2, attachInfo }, action);

test.each<[what: string, info: AttachInfo, action: Fields, on: Fields]>([
  [
    "a color lamp that was dimmed to 0 gets a visible brightness",
    colorLampObj,
    { diming: 0 },
    { diming: 50, switch_ch1: true },
  ],
  ["a color lamp keeps its brightness", colorLampObj, { diming: 7 }, { diming: 7, switch_ch1: true }],
  ["a channel loses its toggle action", vLampObj, { switch_ch2_reverse: 1 }, { switch: true, switch_ch2: true }],
])("the action for switching on: %s", (_, info, action, on) => {
  const before = item(info, action);
  expect(withSwitchAction(before, "on").function).toEqual({ ...on, ch: 2 });
  expect(before.function).toEqual({ ...action, ch: 2 });
});

test.each<[info: AttachInfo, action: Fields, place: number]>([
  [dooyaCurtainObj, { curtain_operation: "off" }, 1],
  [dooyaCurtainObj, { curtain_operation: "on" }, 0],
  [specialpencloseCurtainObj, { curtain_percent: 0 }, 1],
  [specialpencloseCurtainObj, { curtain_percent: 100 }, 0],
  [specialpencloseCurtainObj, { curtain_percent: 40 }, 2],
])("finds the matching button for a curtain action that was stored for another curtain kind", (info, action, place) => {
  expect(actionLabel(item(info, action))?.selectedIndex).toBe(place);
});
