import { afterEach, expect, test, vi } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord, Fields, VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { stateOf } from "#app/model/stateInfo";
import { onOffAction } from "./actions";
import { addAttachInfo } from "./attachDevice";
import { addVdeviceAttachInfo } from "./attachVdevice";
import { callHook } from "./callHook";
import { NO_SWITCH_STATE, requireDeviceOnOffState } from "./cardState";
import { createSpeechBlock } from "./createSpeechBlock";
import { zoneSensor } from "./defence";
import { describe } from "./describe";
import type { RecordOf } from "./deviceTypes";
import { vFourWayCtSwitchLampObj, vGradualDimmingLampObj, vLampObj } from "./kinds/channels";
import { colorLampObj, dimingLampObj } from "./kinds/lamps";
import { fourStemNodeObj, fourStemNodeObj_new } from "./kinds/stemNodes";
import { fourPressKeySingleFireWireObj, powerTimeControllerObj, twoTouchSwitchLampControlObj } from "./kinds/switches";
import { controlTypes } from "./panels/controlTypes";
import { boundsTrigger, triggerBlock } from "./triggers";

const publish = vi.hoisted(() => vi.fn());
vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: publish }));

afterEach(() => {
  publish.mockClear();
  AppData.gatewayMap.clear();
});

const withState = (record: Partial<DeviceRecord>, state: Fields): DeviceRecord => ({
  deviceKey: "D",
  gatewayDeviceKey: "G",
  ...record,
  stateInfo: JSON.stringify({ function: state }),
});

const channelOf = (
  type: number,
  channel: number,
  master: DeviceRecord,
  own?: Partial<VdeviceRecord>,
): VdeviceRecord => {
  const record = { vdeviceId: 1, masterDeviceKey: master.deviceKey, type, channel, deviceInfo: master, ...own };
  addVdeviceAttachInfo(record);
  return record;
};

test("returns the card texts of dimmed lamps and power sequencers", () => {
  const text = (attachInfo: DeviceRecord["attachInfo"], state: Fields) =>
    callHook(withState({ attachInfo }, state), "switchStateString");
  expect(text(dimingLampObj, { switch_ch1: true, diming: 40 })).toBe("开|亮度40%");
  expect(text(colorLampObj, { switch_ch1: false, diming: "" })).toBe("关|亮度0%");
  expect(text(powerTimeControllerObj, {})).toBe("关");
  expect(text(powerTimeControllerObj, { all_switch_delay_on: true })).toBe("开");

  const dimmed = withState({}, { diming_target_ch1: 50, diming_target_ch2: 0, switch_ch1: false, switch_ch2: true });
  const cards = [1, 2].map((channel) => channelOf(40, channel, dimmed));
  expect(cards.map((card) => callHook(card, "switchStateString"))).toEqual(["开|亮度50%", "关|亮度0%"]);
  expect(cards.map((card) => callHook(card, "onOffState"))).toEqual([true, false]);
});

test("a channel missing in its master's report is off, except for a music room", () => {
  const listed = withState({}, { channel_collection: [null, { channel: "3", switch: true }] });
  const read = (channel: number) => {
    const record = channelOf(44, channel, listed);
    return [callHook(record, "onOffState"), callHook(record, "icon"), callHook(record, "switchStateString")];
  };
  expect(read(3)).toEqual([true, "switch", "开"]);
  expect(read(4)).toEqual([false, "switch", "关"]);

  const silent = channelOf(32, 1, withState({}, {}));
  expect([callHook(silent, "onOffState"), callHook(silent, "icon")]).toEqual([false, "switch_off"]);

  // A tap must switch off a room that plays, even if the host's report contains only another room.
  const rooms = [3, 4].map((channel) => channelOf(47, channel, listed));
  expect(rooms.map(requireDeviceOnOffState)).toEqual([true, NO_SWITCH_STATE]);
});

test("state hooks get the outdoor address only for units of VRV masters", () => {
  const onOffState = vi.fn();
  const unit = (deviceType: string) => ({
    ...channelOf(1, 2, withState({ deviceType }, {}), { outdoorAddr: 9 }),
    attachInfo: { ...vLampObj, onOffState },
  });
  callHook(unit(DeviceType.TYPE_VRV_AIR_DEVICE), "onOffState");
  callHook(unit(DeviceType.TYPE_SWITCH_CONTROL_2WAY), "onOffState");
  expect(onOffState.mock.calls).toEqual([
    [{}, 2, 9],
    [{}, 2],
  ]);
});

test.each([
  { type: 1, command: { switch_ch2: true, ch: 2 } },
  { type: 44, command: { channel_collection: [{ switch: true, channel: 2, ch: 2, switch_ch2: true }] } },
  { type: 40, command: { switch_ch2: true } },
])("sends the command for a channel of type $type to its master", ({ type, command }) => {
  const channel = channelOf(type, 2, withState({}, {}));
  channel.attachInfo!.speech.onOff!(channel, true, vi.fn(), vi.fn());
  expect(publish).toHaveBeenLastCalledWith("G", "D", "write", command, expect.any(Function), expect.any(Function));

  // Commands for a gateway's own channels go to the gateway itself.
  AppData.gatewayMap.set("D", { deviceKey: "D" });
  channel.attachInfo!.speech.onOff!(channel, true, vi.fn(), vi.fn());
  expect(publish.mock.lastCall?.slice(0, 2)).toEqual(["D", "D"]);
});

test("the on and off buttons of a channel's row change the stored action", () => {
  const press = (info: typeof vLampObj, state: "on" | "off", channel = 3) =>
    info.scene.jsonAccordState!(state, info.scene.jsonDefault!({ channel }), { channel });
  expect(press(vLampObj, "on")).toEqual({ type: 0, ch: 3, switch_ch3: true, switch: true });
  expect(press(vFourWayCtSwitchLampObj, "off")).toEqual({
    type: 0,
    ch: 3,
    channel: 3,
    switch_ch3: false,
    switch: false,
  });
  const off = press(vGradualDimmingLampObj, "off", 1);
  expect(off).toEqual({ type: 9, ch: 1, diming_target_ch1: 0 });
  expect(vGradualDimmingLampObj.scene.actionObject!(off)).toEqual({
    message: "关    亮度: 0%",
    state: "off",
    selectedIndex: 1,
  });
});

test("binds a panel's button to a channel or device, with the icon of its load", () => {
  const bind = (record: DeviceRecord | VdeviceRecord) => record.attachInfo!.touchControl.getDeviceInfo(record);
  const actuator = (rollingCurtain: unknown) => {
    const device = withState({ sn: "32011010003" }, { rollingCurtain });
    addAttachInfo(device);
    return device;
  };
  const key = { button_deviceKey: "D", button_channel: 1 };
  expect(bind(actuator(0))).toEqual({ button_type: 1, selectedDevice: { ...key, icon_id: 4 } });
  expect(bind(actuator("5"))).toEqual({ button_type: 1, selectedDevice: { ...key, icon_id: 5 } });
  expect(bind(withState({ attachInfo: dimingLampObj }, {}))).toEqual({ button_type: 11, selectedDevice: key });
  expect(bind(channelOf(45, 2, withState({}, {}), { icon: 7 }))).toEqual({
    button_type: 1,
    button_subtype: 1,
    selectedDevice: { button_deviceKey: "D", button_channel: 2, icon_id: 7 },
  });
  expect(fourPressKeySingleFireWireObj.multifunctionPanel).toBeUndefined();
});

test("pressing buttons of a touch switch can trigger linkages", () => {
  const { triggerNewJsonByCategory, keyword } = twoTouchSwitchLampControlObj.deviceLink;
  expect(triggerNewJsonByCategory!("touch", [1, 2])).toEqual({ enum: [1, 2] });
  expect(keyword).toEqual({ touch: ["channel"] });
});

test("the label of a zone's sensor lists the selected contacts in ascending order", () => {
  const label = ({ defence }: typeof fourStemNodeObj, field: string) =>
    defence.sensorObject!([3, 1].map((contact) => ({ [field]: contact }))).message;
  expect(label(fourStemNodeObj, "button_id")).toBe(" 1路 3路");
  expect(label(fourStemNodeObj_new, "channel_id")).toBe(" 1路 3路");
});

test("the compiler rejects fields that the kind's default state doesn't contain", () => {
  describe({
    functions: { power_on: false, temperature: 20 },
    // @ts-expect-error
    switchStateString: ({ temprature }) => `${temprature}℃`,
    // @ts-expect-error
    scene: onOffAction(controlTypes.switch, "power_onn"),
    // @ts-expect-error
    speech: createSpeechBlock((isOn) => ({ ch: 1, power_onn: isOn })),
    // @ts-expect-error
    deviceLink: triggerBlock("OtherDeviceLinkPage", { temperature: boundsTrigger("temprature", "℃") }),
    // @ts-expect-error
    defence: zoneSensor({ power_onn: true }, "报警"),
  });
  const lamp: RecordOf<"colorLamp"> = { deviceKey: "D" };
  // @ts-expect-error
  expect(stateOf(lamp).function.colour).toBeUndefined();
});
