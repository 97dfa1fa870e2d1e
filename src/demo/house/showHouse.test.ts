import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { appDeviceSn } from "../../app/base/appDeviceSn";
import { convertSnToType, DeviceType } from "../../app/base/DeviceType";
import type { DeviceReport, Fields, HomeRecord } from "../../app/base/records";
import { VdeviceType } from "../../app/base/VdeviceType";
import {
  addAttachInfo,
  addAttachInfos,
  addDeviceState,
  requireDeviceOnOffState,
  requireDeviceOnOffStateImage,
  requireDeviceStateImage,
  setCardState,
} from "../../app/catalogue/DataConvertCenter";
import { syncDeviceState } from "../../app/communication/sync/syncDeviceState";
import { AppData } from "../../app/model/AppData";
import { DataClassification, setLoadingSteps } from "../../app/model/modelLoading";
import { picture } from "../../app/picture/picture";
import { chooseTable } from "../../app/translation/appText";
import { homeRequests } from "../cloud/home";
import { DemoHome } from "../DemoHome";
import { buildHouse } from "./buildHouse";
import { showHouse } from "./showHouse";

const wire = vi.hoisted(() => ({ send: (_topic: string, _command: object, _ok: () => void) => {} }));
vi.mock("../../app/model/Storage", () => ({ Storage: { get: (_key: string, answer: () => void) => answer() } }));
vi.mock("../../app/communication/command/Mqtt", () => ({
  publishWithResult: (gateway: string, deviceKey: string, cmd: string, fn: Fields, ok: () => void) =>
    wire.send(`${gateway}/${deviceKey}/command`, { cmd, deviceKey, function: fn }, ok),
}));

/** A phone in the show house: commands and reports go straight between the app and the devices. */
const waiting = new Map<string, () => void>();
const home = new DemoHome(buildHouse(showHouse), (_topic, message) => {
  syncDeviceState(JSON.parse(JSON.stringify(message)) as DeviceReport);
  const { sno, errorCode } = message;
  if (errorCode === 0) waiting.get(sno)?.();
});
wire.send = (topic, command, ok) => {
  const sno = String(waiting.size);
  waiting.set(sno, ok);
  home.receive(topic, JSON.stringify({ ...command, sno }));
};

function moveIn(): void {
  home.house = buildHouse(showHouse);
  const load = homeRequests.find(({ name }) => name === "INIT_DATA")!;
  const { houseList } = JSON.parse(JSON.stringify(load.handle({ home } as never)));
  DataClassification(houseList);
}

beforeAll(async () => {
  vi.useFakeTimers();
  // In English a text that no table knows stays Chinese.
  await chooseTable("en");
  setLoadingSteps({ addAttachInfo, addDeviceState, addAttachInfos, roomSortAction() {} });
});
beforeEach(moveIn);
afterAll(() => {
  home.close();
  vi.useRealTimers();
});

const records = (): HomeRecord[] => [
  ...AppData.deviceMap.values(),
  ...AppData.gatewayMap.values(),
  ...AppData.intercomMap.values(),
  ...AppData.vDeviceMap.values(),
  ...AppData.meterMap.values(),
];
const cards = () => records().filter(({ attachInfo }) => attachInfo?.isShowHomePage);
const nameOf = (record: HomeRecord) =>
  "vdeviceId" in record ? `${record.deviceInfo?.deviceType} ${record.alias}` : `${record.deviceType} ${record.alias}`;

/** A music room says nothing: its card only shows whether it plays. */
const isMute = (record: HomeRecord) => "type" in record && String(record.type) === VdeviceType.V_TYPE_BACKGROUND_MUSIC;

const unknown = picture("unknown_device");
const isDrawn = (name: string | undefined) => name !== undefined && picture(name) !== unknown;

test("one device of every kind stands in the house", () => {
  const codes = Object.values(appDeviceSn).flatMap((list) => [...list]);
  const types = new Set(codes.map(convertSnToType).filter((type) => type !== DeviceType.TYPE_UNKNOWN));
  for (const { deviceType } of records()) types.delete(deviceType!);
  expect([...types]).toEqual([]);

  // Zones of indoor units are not among the virtual devices that a load brings.
  const vtypes = new Map(Object.entries(VdeviceType).filter(([name]) => !name.startsWith("V_TYPE_INDOOR")));
  const found = new Set([...AppData.vDeviceMap.values()].map(({ type }) => String(type)));
  expect([...vtypes].flatMap(([name, type]) => (found.has(type) ? [] : [name]))).toEqual([]);
});

test("every card has a picture, says how its device is, and opens or switches it", () => {
  const faults = cards().filter((record) => {
    const text = setCardState(record) ?? (isMute(record) && "-");
    return !isDrawn(requireDeviceOnOffStateImage(record)) || !text || /\p{Script=Han}|undefined|null|NaN/u.test(text);
  });
  expect(
    cards()
      .filter(({ attachInfo }) => !attachInfo?.tap)
      .map(nameOf),
    "a tap that does nothing",
  ).toEqual([]);
  expect(faults.map((record) => [nameOf(record), requireDeviceOnOffStateImage(record), setCardState(record)])).toEqual(
    [],
  );
  for (const record of records()) {
    record.offlineState = true;
    expect(isDrawn(requireDeviceStateImage(record)), nameOf(record)).toBe(true);
    expect(setCardState(record)).toBeUndefined();
  }
});

test("every quick action moves its device, off and on again", async () => {
  const moved: string[] = [];
  for (const record of cards()) {
    const { speech, onOffState } = record.attachInfo!;
    if (!speech.onOff || !onOffState) continue;
    for (const isOn of [false, true, false]) {
      const ok = vi.fn();
      speech.onOff(record, isOn, ok, (text) => expect.unreachable(`${nameOf(record)}: ${text}`));
      await vi.advanceTimersByTimeAsync(10_000);
      expect(ok, nameOf(record)).toHaveBeenCalledOnce();
      expect(requireDeviceOnOffState(record), `${nameOf(record)} ${isOn}`).toBe(isOn);
    }
    moved.push(nameOf(record));
  }
  expect(moved.length).toBeGreaterThan(30);
});

test("a scene sounds the siren of a gateway", () => {
  home.run([...home.house.scenes.values()].find(({ alias }) => alias === "报警")!);
  const siren = [...home.house.gateways.values()].find(({ record }) => record.alias === "多功能网关")!;
  expect(siren.state.function).toEqual({ alarm: true });
});
