import { readFileSync } from "node:fs";
import { expect, test, vi } from "vitest";
import type { AttachInfo, ItemTarget } from "#app/base/attachInfo";
import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord, Fields, VdeviceRecord } from "#app/base/records";
import { VdeviceType } from "#app/base/VdeviceType";
import { picture } from "#app/picture/picture";
import { CURTAIN_KINDS, getVirtualImage, LOAD_KINDS } from "./DataConvertCenter";
import { deviceTypeObjMap, unKnowObj, vdeviceTypeObjMap } from "./deviceTypes";

vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: vi.fn() }));

interface Kind {
  name: string;
  info: AttachInfo;
  item: ItemTarget;
}

const device = (attachInfo: AttachInfo): DeviceRecord => ({ deviceKey: "D", gatewayDeviceKey: "G", attachInfo });

const devices: Kind[] = [...deviceTypeObjMap].flatMap(([type, entry]) =>
  [...new Set([entry].flat())].map((info, variant) => ({
    name: variant ? `${type}, variant ${variant}` : type,
    info,
    item: { deviceKey: "D", deviceType: type, deviceModel: device(info) },
  })),
);

const virtuals: Kind[] = [...vdeviceTypeObjMap].map(([type, info]) => {
  const record: VdeviceRecord = {
    vdeviceId: 7,
    id: 8,
    masterDeviceKey: "D",
    type,
    channel: 2,
    outdoorAddr: 1,
    controlType: 1,
    remark: '{"roomId":"R"}',
    attachInfo: info,
    deviceInfo: device(unKnowObj),
  };
  const item = { deviceKey: "D", deviceType: type, channel: 2, outdoorAddr: 1, deviceModel: record };
  return { name: `virtual ${type}`, info, item };
});

const kinds = [...devices, ...virtuals];
const actions = kinds.filter(({ info }) => info.scene.supportCommon);
const triggers = kinds.filter(({ info }) => info.deviceLink.supportTrigger);

const unknown = picture("unknown_device");
const drawn = (name: string | undefined): boolean => name !== undefined && picture(name) !== unknown;

test("these tests cover all kinds in the catalogue", () => {
  const { TYPE_SMART_LOCK, TYPE_LEAKAGE_PROTECTOR, ...types } = DeviceType;
  expect(Object.values(types).filter((type) => !deviceTypeObjMap.has(type))).toEqual([]);
  expect(Object.values(VdeviceType).filter((type) => !vdeviceTypeObjMap.has(type))).toEqual([]);
  expect([TYPE_SMART_LOCK, TYPE_LEAKAGE_PROTECTOR].some((type) => deviceTypeObjMap.has(type))).toBe(false);
  // Minimum numbers: detect lost kinds, but allow new ones.
  expect(actions.length).toBeGreaterThanOrEqual(62);
  expect(triggers.length).toBeGreaterThanOrEqual(32);
});

test.each(kinds)("$name: the descriptor is frozen, and has a group and existing icons", ({ info }) => {
  expect(Object.isFrozen(info) && Object.isFrozen(info.scene)).toBe(true);
  expect(info.groupFilterType).toMatch(/^groupFilter[A-Z]/);
  for (const name of [info.iconOnline, info.iconOffline, info.iconStateOn, info.iconStateOff]) {
    expect(drawn(name), name).toBe(info !== unKnowObj);
  }
});

const SCREEN = /^[A-Z]\w{2,}$/;

test.each(kinds)("$name: the descriptor has all fields that its flags require", ({ info }) => {
  const { component, configComponent, tap, isShowHomePage, scene, deviceLink, defence, speech } = info;
  const { actionComponent, triggerComponent } = {
    ...info,
    ...scene,
    ...deviceLink,
  };
  const screens = [component, configComponent, actionComponent, triggerComponent];
  for (const name of screens) if (name !== undefined) expect(name).toMatch(SCREEN);
  if (tap !== "edit") expect(Boolean(tap)).toBe(Boolean(component));
  if (isShowHomePage) expect([info.icon, info.switchStateString]).toEqual([expect.any(Function), expect.any(Function)]);
  if (scene.supportCommon) expect([scene.jsonDefault, scene.actionObject]).not.toContain(undefined);
  if (scene.showSwitch) expect(scene.jsonAccordState).toBeDefined();
  if (scene.showAlert) expect(actionComponent).toBeDefined();
  if (actionComponent === "SceneCommon") expect([scene.actionArray, scene.jsonAccordAlert]).not.toContain(undefined);
  if (defence.supportSensor) expect([defence.sensorJsonDefault, defence.sensorObject]).not.toContain(undefined);
  if (defence.supportAlarm) expect([defence.alarmJsonDefault, defence.alarmObject]).not.toContain(undefined);
  if (speech.support) expect(speech.onOff).toBeDefined();
});

test("every kind of load, curtain and virtual device has an icon", () => {
  const types = Object.values(VdeviceType).map(getVirtualImage);
  const loads = LOAD_KINDS.flatMap(({ on, off }) => [on, off]);
  const names = [...types, ...loads, ...CURTAIN_KINDS.flatMap(({ on, off, stop }) => [on, off, stop])];
  expect(names.filter((name) => !drawn(name))).toEqual([]);
});

test("all labels in descriptors have an English translation", () => {
  const texts: Record<string, { en?: string }> = JSON.parse(readFileSync("src/app/translation/texts.json", "utf8"));
  const labels = kinds.flatMap(({ info: { scene, deviceLink, ...info } }) => [
    ...(scene.actionArray ?? []),
    ...(scene.dlActionConfig ?? []).map(({ message }) => message),
    ...(deviceLink.triggerArray ?? []).map((row) => row["message"] as string),
    ...(info.defence.inputs?.labels ?? []),
    ...(info.sceneActionArray ?? []),
  ]);
  expect(labels.length).toBeGreaterThan(50);
  expect(labels.filter((label) => texts[label]?.en === undefined)).toEqual([]);
});

test("only virtual devices lack `hasVdevice`, and masters have no actions or voice control", () => {
  for (const { info } of devices) expect(info.hasVdevice).toBeTypeOf("boolean");
  for (const { info } of virtuals) {
    expect("hasVdevice" in info || "defaultStateInfo" in info || info.deviceLink.supportTrigger).toBe(false);
  }
  for (const { info } of devices.filter((kind) => kind.info.hasVdevice)) {
    expect([info.scene.supportCommon, info.speech.support]).toEqual([false, false]);
  }
});

test.each(actions)("$name: labels its own scene actions, also in the cloud's format", ({ info, item }) => {
  const { scene } = info;
  const read = (action: Fields) => {
    const { type: _type, ch: _ch, ...stored } = structuredClone(action);
    const label = scene.actionObject!(action, item.deviceModel);
    expect(scene.actionObject!(stored, item.deviceModel)).toEqual(label);
    expect(label?.message).toBeTypeOf("string");
    return label?.selectedIndex;
  };
  const start = () => scene.jsonDefault!(item);
  expect(start()).not.toBe(start());
  read(start());
  if (scene.showSwitch) {
    expect(read(scene.jsonAccordState!("on", start(), item))).toBe(0);
    expect(read(scene.jsonAccordState!("off", start(), item))).toBe(1);
    expect(read(scene.jsonAccordState!("off", undefined, item))).toBe(1);
  }
  if (scene.actionComponent !== "SceneCommon") return;
  scene.actionArray!.forEach((label, row) => {
    const action = scene.jsonAccordAlert!([true, false][row], 1, row)!;
    expect(read(action)).toBe(row);
    expect(scene.actionObject!(action)?.message).toBe(label);
  });
});

test.each(triggers)("$name: labels its own triggers", ({ info, item }) => {
  const { deviceLink } = info;
  expect(deviceLink.triggerCategory).not.toEqual([]);
  for (const category of deviceLink.triggerCategory!) {
    const rows = deviceLink.triggerNewSelectByCategory!(category, item.deviceModel as DeviceRecord) ?? [];
    rows.forEach(({ message }, row) => {
      const trigger = deviceLink.triggerNewJsonByCategory!(category, row);
      expect(deviceLink.triggerSelectIndex!(trigger, category)).toBe(row);
      expect(deviceLink.triggerObject!({ [category]: trigger }, item, category)?.message).toBe(message);
    });
    const keys = deviceLink.triggerNewJsonByCategory!(category, [1, 2]);
    const stored = rows.length ? undefined : (keys ?? { min: 10 });
    if (stored) expect(deviceLink.triggerObject!({ [category]: stored }, item, category)).toBeDefined();
  }
});
