import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { appDeviceSn } from "#app/base/appDeviceSn";
import type { AttachInfo } from "#app/base/attachInfo";
import { convertSnToType, DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord, DeviceReport, Fields, HomeRecord } from "#app/base/records";
import { setToastRenderer } from "#app/base/toast";
import { VdeviceType } from "#app/base/VdeviceType";
import {
  addAttachInfo,
  addAttachInfos,
  addDeviceState,
  commandTarget,
  getOpenDevices,
  NO_SWITCH_STATE,
  requireDeviceOnOffState,
  requireDeviceOnOffStateImage,
  requireDeviceonNum,
  requireDeviceStateImage,
  setCardState,
} from "#app/catalogue/DataConvertCenter";
import { deviceTypeObjMap, vdeviceTypeObjMap } from "#app/catalogue/deviceTypes";
import { devicesForScreen, findScreenDevice, hasKeys, screensOf, toScreenDevice } from "#app/catalogue/panels/lcdPanel";
import { _getSwitchState } from "#app/catalogue/switchState";
import { syncDeviceState } from "#app/communication/sync/syncDeviceState";
import { AppData } from "#app/model/AppData";
import { DataClassification, setLoadingSteps } from "#app/model/modelLoading";
import { changeState } from "#app/model/stateInfo";
import { type CardHost, tapCard, tapPicture } from "#app/pages/home/card/cardTaps";
import { picture } from "#app/picture/picture";
import { loadTranslations } from "#app/translation/appText";
import { homeRequests } from "../cloud/home";
import { DemoHome } from "../home/DemoHome";
import { setDemoLanguage } from "../language/inLanguage";
import { buildHouse } from "./buildHouse";
import { showcaseHouse } from "./showcaseHouse";

const wire = vi.hoisted(() => ({ send: (_topic: string, _command: object, _ok: () => void) => {} }));
vi.mock(import("#app/model/Storage"), () => ({
  Storage: { get: (_key: string, answer: () => void) => answer() } as never,
}));
vi.mock(import("#app/communication/command/Mqtt"), () => ({
  publishWithResult: (gateway: string, deviceKey: string, cmd: string, fn: Fields, ok: () => void) =>
    wire.send(`${gateway}/${deviceKey}/command`, { cmd, deviceKey, function: fn }, ok),
}));

/** Simulates a phone in the showcase house. Commands and reports pass directly between the app and the devices. */
const waiting = new Map<string, () => void>();
const home = new DemoHome(buildHouse(showcaseHouse), (_topic, message) => {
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
  home.house = buildHouse(showcaseHouse);
  const load = homeRequests.find(({ name }) => name === "INIT_DATA")!;
  const { houseList } = JSON.parse(JSON.stringify(load.handle({ home } as never)));
  DataClassification(houseList);
}

beforeAll(async () => {
  vi.useFakeTimers();
  // In English, a text that is missing in all tables stays Chinese.
  await loadTranslations("en");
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

/** Music rooms have no status text: their cards only show whether they play. */
const isMute = (record: HomeRecord) => "type" in record && String(record.type) === VdeviceType.V_TYPE_BACKGROUND_MUSIC;

const unknown = picture("unknown_device");
const isDrawn = (name: string | undefined) => name !== undefined && picture(name) !== unknown;

test("the showcase house contains one device of every kind", () => {
  const codes = Object.values(appDeviceSn).flatMap((list) => [...list]);
  const types = new Set<string>(codes.map(convertSnToType).filter((type) => type !== DeviceType.TYPE_UNKNOWN));
  for (const { deviceType } of records()) types.delete(deviceType!);
  expect([...types]).toEqual([]);

  // Loaded homes don't contain the zones of indoor stations as virtual devices. A four-way switch has only lamps, whose
  // icons show the connected load. Older homes have separate types for it.
  const absent = /^V_TYPE_(INDOOR|FOUR_WAY_CT_(?!SWITCH_LAMP))/;
  const vtypes = new Map(Object.entries(VdeviceType).filter(([name]) => !absent.test(name)));
  const found = new Set([...AppData.vDeviceMap.values()].map(({ type }) => String(type)));
  expect([...vtypes].flatMap(([name, type]) => (found.has(type) ? [] : [name]))).toEqual([]);
});

test("the English names fit on the cards", () => {
  setDemoLanguage("en-US");
  moveIn();
  setDemoLanguage("zh-CN");
  expect(cards().flatMap(({ alias = "" }) => (alias.length > 13 ? [alias] : []))).toEqual([]);
});

test("every card has an icon and a status text, and opens or switches its device", () => {
  const incomplete = cards().filter((record) => {
    const text = setCardState(record) ?? (isMute(record) && "-");
    return !isDrawn(requireDeviceOnOffStateImage(record)) || !text || /\p{Script=Han}|undefined|null|NaN/u.test(text);
  });
  expect(
    cards()
      .filter(({ attachInfo }) => !attachInfo?.tap)
      .map(nameOf),
    "a tap that does nothing",
  ).toEqual([]);
  expect(
    incomplete.map((record) => [nameOf(record), requireDeviceOnOffStateImage(record), setCardState(record)]),
  ).toEqual([]);
  for (const record of records()) {
    record.offlineState = true;
    expect(isDrawn(requireDeviceStateImage(record)), nameOf(record)).toBe(true);
    expect(setCardState(record)).toBeUndefined();
  }
});

type Tap = [act: typeof tapCard, isHomeTab: boolean, switches: (kind: AttachInfo) => boolean];

/** The places where a card can be tapped, and which of the kinds that can be switched are switched there. */
const TAPS: Record<string, Tap> = {
  "card, home tab": [tapCard, true, ({ tap }) => tap === "switch"],
  "card, room": [tapCard, false, ({ tap }) => tap === "switch"],
  "picture, home tab": [tapPicture, true, ({ isOpenedAtHome }) => !isOpenedAtHome],
  "picture, room": [tapPicture, false, () => true],
};

const catalogue = [...deviceTypeObjMap, ...vdeviceTypeObjMap].flatMap(([type, entry]) =>
  [entry].flat().map((kind) => ({ type, kind })),
);

/** Deletes what a device has reported, except for the fields that specify its variant. */
function forget(device: DeviceRecord): void {
  // The first room of a music host needs a report, because the host's initial state numbers the rooms from 1.
  if (device.deviceType === DeviceType.TYPE_BACKGROUNG_MUSIC) return;
  changeState(device, (state) => {
    const { rollingCurtain, slaveDevice } = state.function;
    state.function = { ...(rollingCurtain && { rollingCurtain }), ...(slaveDevice && { slaveDevice }) };
  });
  addAttachInfo(device);
}

/** Records the commands of a card. A kind without an on state would report nothing, so its commands aren't sent. */
function listen(record: HomeRecord, sent: boolean[]): void {
  const info = record.attachInfo!;
  const { onOff } = info.speech;
  const recordCommand: typeof onOff = (own, isOn, ok, fail) => {
    sent.push(isOn);
    if (info.onOffState) onOff!(own, isOn, ok, fail);
  };
  record.attachInfo = { ...info, speech: { ...info.speech, onOff: onOff && recordCommand } };
}

/** Expects that the list of open devices, the count of devices and the control view show the same state as the card. */
function expectAgreement(record: HomeRecord, isOn: boolean, what: string): void {
  const { deviceKey } = commandTarget(record);
  const channel = "vdeviceId" in record ? record.channel : undefined;
  const isOpen = getOpenDevices().some((entry) => entry.keyword === deviceKey && entry.channel === channel);
  const isCounted = record.attachInfo!.isCountDevice ? requireDeviceonNum(record) : isOn;
  expect({ isOpen, isCounted, inControlView: _getSwitchState(record) }, what).toEqual({
    isOpen: isOn,
    isCounted: isOn,
    inControlView: isOn,
  });
}

test.each([
  ["has reported", () => {}],
  ["is new", forget],
])("a tap toggles the state that the card shows, and the card is updated: every kind that %s", async (_, prepare) => {
  for (const device of [...AppData.deviceMap.values(), ...AppData.gatewayMap.values()]) prepare(device);
  const toasts: string[] = [];
  setToastRenderer((text) => toasts.push(text));
  const switched = Object.keys(TAPS).map((name) => [name, new Set<unknown>()] as const);
  for (const record of cards()) {
    const kind = record.attachInfo!.speech;
    const sent: boolean[] = [];
    listen(record, sent);
    for (const [name, kinds] of switched) {
      const [tap, isHomeTab] = TAPS[name]!;
      const host = { navigator: { push() {} }, isHomeTab, openSheet() {}, closeSheet() {} } as unknown as CardHost;
      for (const time of ["first", "second"]) {
        const what = `${nameOf(record)}, ${name}, ${time} tap`;
        const shown = requireDeviceOnOffState(record);
        sent.length = 0;
        tap(record, host);
        if (sent.length === 0) break;
        kinds.add(kind);
        expect(sent, what).toEqual([!shown]);
        await vi.advanceTimersByTimeAsync(10_000);
        const isOn = requireDeviceOnOffState(record);
        expect(isOn, what).toBe(shown === NO_SWITCH_STATE ? NO_SWITCH_STATE : !shown);
        if (isOn !== NO_SWITCH_STATE) expectAgreement(record, isOn, what);
      }
    }
  }
  expect(toasts).toEqual([]);
  const switchable = catalogue.filter(({ kind }) => kind.isShowHomePage && kind.speech.onOff);
  for (const [name, kinds] of switched) {
    const wrong = switchable.filter(({ kind }) => kinds.has(kind.speech) !== TAPS[name]![2](kind));
    expect([...new Set(wrong.map(({ type }) => type))], name).toEqual([]);
  }
});

test("the editor of an LCD panel offers the device that each of its screens is bound to", () => {
  const panels = [...AppData.deviceMap.values()].filter(({ deviceType }) => deviceType === DeviceType.TYPE_LCD);
  const deviceScreens = panels.flatMap((panel) =>
    screensOf(panel).flatMap((screen) => (hasKeys(screen) ? [] : [{ panel, screen }])),
  );
  expect(deviceScreens).toHaveLength(5);
  for (const { panel, screen } of deviceScreens)
    expect(devicesForScreen(panel, screen.screen_type).map(toScreenDevice)).toContainEqual(findScreenDevice(screen));
});

test("a scene sounds the siren of a gateway", () => {
  home.run([...home.house.scenes.values()].find(({ alias }) => alias === "报警")!);
  const siren = [...home.house.gateways.values()].find(({ record }) => record.alias === "多功能网关")!;
  expect(siren.state.function).toEqual({ alarm: true });
});
