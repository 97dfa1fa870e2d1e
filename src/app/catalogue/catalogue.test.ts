import { expect, test, vi } from "vitest";
import type { AttachInfo, SceneListItem } from "../base/attachInfo";
import { DeviceType } from "../base/DeviceType";
import type { DeviceRecord, Fields, HomeRecord, VdeviceRecord } from "../base/records";
import { VdeviceType } from "../base/VdeviceType";
import { picture } from "../picture/picture";
import {
  getVirtualImage,
  LOAD_KINDS,
  requireDeviceOnOffState,
  requireDeviceOnOffStateImage,
  requireDeviceStateImage,
  setCardState,
} from "./DataConvertCenter";
import { deviceTypeObjMap, unKnowObj, vdeviceTypeObjMap } from "./deviceTypes";
import { switch4wayCtObj, switch4wayObj } from "./kinds/switches";

const sent = vi.hoisted(() => [] as { gatewayKey: string; deviceKey: string; command: Fields }[]);
vi.mock("../communication/Mqtt", () => ({
  publishWithResult: (gatewayKey: string, deviceKey: string, _cmd: string, command: Fields, ok: () => void) => {
    sent.push({ gatewayKey, deviceKey, command });
    ok();
  },
}));

interface Kind {
  name: string;
  info: AttachInfo;
  /** A record of this kind whose state is the kind's default with some fields over it. */
  record(reported?: Fields): HomeRecord;
}

const typeNames: ReadonlySet<string> = new Set(Object.values(DeviceType));

function deviceOf(info: AttachInfo, reported?: Fields): DeviceRecord {
  const start = info.defaultStateInfo!;
  const state = { ...start.defaultFunctionJson!(), ...reported };
  const stateInfo = JSON.stringify({ function: state, configuration: start.defaultConfigurationJson!() });
  return { deviceKey: "D", gatewayDeviceKey: "G", attachInfo: info, stateInfo };
}

const devices: Kind[] = [...deviceTypeObjMap].flatMap(([name, entry]) =>
  [...new Set([entry].flat())].map((info) => ({ name, info, record: (reported) => deviceOf(info, reported) })),
);

const virtuals: Kind[] = [...vdeviceTypeObjMap].map(([type, info]) => ({
  name: `virtual ${type}`,
  info,
  record(reported): VdeviceRecord {
    // A master that answers in both ways that channels are reported.
    const deviceInfo = deviceOf(switch4wayObj, {
      ...switch4wayCtObj.defaultStateInfo!.defaultFunctionJson!(),
      ...reported,
    });
    return { vdeviceId: 7, masterDeviceKey: "D", type, channel: 2, attachInfo: info, deviceInfo };
  },
}));

const kinds = [...devices, ...virtuals];
const cards = kinds.filter(({ info }) => info.isShowHomePage);
const actions = kinds.filter(({ info }) => info.scene.supportCommon);
const item: SceneListItem = { deviceKey: "D", channel: 2 };

const drawn = (name: string | undefined): boolean =>
  name !== undefined && picture(name) !== picture("unknown_device") && picture(name).startsWith("<svg");

test("the walk reaches the whole catalogue", () => {
  expect(kinds.map(({ name }) => name).filter((name) => !typeNames.has(name) && !name.startsWith("virtual"))).toEqual(
    [],
  );
  expect({ devices: devices.length, virtuals: virtuals.length, cards: cards.length, actions: actions.length }).toEqual({
    devices: 24,
    virtuals: 11,
    cards: 19,
    actions: 19,
  });
});

test.each(kinds)("$name: a frozen descriptor with a group, and pictures that exist", ({ info }) => {
  const isUnknown = info === unKnowObj;
  expect(Object.isFrozen(info) && Object.isFrozen(info.scene)).toBe(true);
  expect(info.groupFilterType).toMatch(/^groupFilter[A-Z]/);
  for (const name of [info.iconOnline, info.iconOffline, info.iconStateOn, info.iconStateOff]) {
    expect(drawn(name), name).toBe(!isUnknown);
  }
});

test("every kind of load and of virtual device has a picture", () => {
  const types = Object.values(VdeviceType).map(getVirtualImage);
  const names = [...types, ...LOAD_KINDS.flatMap(({ on, off }) => [on, off])];
  expect(names.filter((name) => !drawn(name))).toEqual([]);
});

test("only virtual devices lack `hasVdevice`; masters leave action and voice to their channels", () => {
  for (const { info } of devices) expect(info.hasVdevice).toBeTypeOf("boolean");
  for (const { info } of virtuals) expect("hasVdevice" in info || "defaultStateInfo" in info).toBe(false);
  for (const { info } of devices.filter((kind) => kind.info.hasVdevice)) {
    expect([info.scene.supportCommon, info.speech.support]).toEqual([false, false]);
  }
});

/** What the device reports after a command; what it doesn't report itself it takes from the scene action. */
function reportAfter({ info, record }: Kind, isOn: boolean): Fields {
  const done = vi.fn();
  const action = info.scene.jsonDefault!(item);
  const changed = isOn ? action : info.scene.jsonAccordState!("off", action, item);
  info.speech.onOff!(record(), isOn, done, done);
  expect(done).toHaveBeenCalledOnce();
  return { ...changed, ...sent.at(-1)!.command };
}

test.each(cards)("$name: its card shows what its own commands do", (kind) => {
  const seen = [undefined, reportAfter(kind, true), reportAfter(kind, false)].map((reported) => {
    const record = kind.record(reported);
    expect(drawn(requireDeviceOnOffStateImage(record))).toBe(true);
    return { on: requireDeviceOnOffState(record), text: setCardState(record) };
  });
  expect(seen.map(({ on }) => on)).toEqual([expect.any(Boolean), true, false]);
  expect(seen.map(({ text }) => text)).toEqual(Array(3).fill(expect.stringMatching(/./)));

  const offline = { ...kind.record(reportAfter(kind, true)), offlineState: true };
  expect(requireDeviceOnOffState(offline)).toBe(false);
  expect(setCardState(offline)).toBeUndefined();
  expect(requireDeviceOnOffStateImage(offline)).toBe(kind.info.iconOffline);
  expect(requireDeviceStateImage(offline)).toBe(kind.info.iconOffline);
});

test.each(actions)("$name: it reads its own scene actions, also as the cloud keeps them", ({ info }) => {
  const { scene } = info;
  const read = (action: Fields) => {
    const { type: _type, ch: _ch, ...stored } = action;
    const label = scene.actionObject!(action);
    expect(scene.actionObject!(stored)).toEqual(label);
    expect(label?.message).toMatch(/./);
    return label?.selectedIndex;
  };
  expect(read(scene.jsonDefault!(item))).toBe(0);
  expect(read(scene.jsonAccordState!("on", scene.jsonDefault!(item), item))).toBe(0);
  expect(read(scene.jsonAccordState!("off", scene.jsonDefault!(item), item))).toBe(1);
  expect(read(scene.jsonAccordState!("off", undefined, item))).toBe(1);
  scene.actionArray?.forEach((label, row) => {
    const action = scene.jsonAccordAlert!([true, false][row], 1, row)!;
    expect(read(action)).toBe(row);
    expect(scene.actionObject!(action)?.message).toBe(label);
  });
});
