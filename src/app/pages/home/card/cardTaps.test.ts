import { beforeEach, expect, test } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import type { HomeRecord } from "#app/base/records";
import { setToastRenderer } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import type { Route } from "#app/navigation/stack";
import { type CardHost, editFromCard, editFromSheet, tapCard, tapPicture } from "./cardTaps";

let log: string[];
setToastRenderer((text) => log.push(`toast ${text}`));
const nameOf = (record: unknown) => (record as HomeRecord).alias;

function host(isHomeTab: boolean): CardHost {
  const push = ({ name, component, params, data }: Route) => {
    const [input] = Object.entries(params ?? { data });
    log.push(`push ${component} "${name}" ${input?.[0]}=${nameOf(input?.[1])}`);
  };
  return {
    navigator: { push } as CardHost["navigator"],
    isHomeTab,
    openSheet: (record) => log.push(`sheet ${record.alias}`),
    closeSheet: () => log.push("close"),
  };
}

const state = (fields: object, configuration = {}) => JSON.stringify({ function: fields, configuration });

/** Creates a record. Its commands fail with the text `fails`, if there is one. */
function record(alias: string, attachInfo: Partial<AttachInfo>, fields: object = {}, fails?: string): HomeRecord {
  const onOff = (_: HomeRecord, isOn: boolean, ok: () => void, fail: (text: string) => void) => {
    log.push(isOn ? "on" : "off");
    if (fails) fail(fails);
    else ok();
  };
  const info = { component: "View", tap: "sheet", hasVdevice: false, speech: { support: true, onOff }, ...attachInfo };
  return { deviceKey: alias, alias, ...fields, attachInfo: info as AttachInfo };
}

const onOffState = (fields: Record<string, unknown>) => fields["switch_ch1"];
const noOnOff = { speech: { support: false } };
const timed = { onOffState, curtain: { motors: [], isTimed: true } };
const times = { curtain_up_total_time: 900, curtain_down_total_time: 900 };

const CASES: { device: HomeRecord; card?: string; picture?: string; roomPicture?: string }[] = [
  {
    device: record(
      "switch",
      { component: "SwitchPage", tap: "switch", onOffState },
      { stateInfo: state({ switch_ch1: true }) },
    ),
    card: "off",
    picture: "off",
  },
  {
    device: record("lamp", { onOffState }, { stateInfo: state({ switch_ch1: false }) }),
    card: "sheet lamp",
    picture: "on",
  },
  {
    device: record("remote", {}, {}, "showVdevice"),
    card: "sheet remote",
    picture: "off, toast 请先学习相应按键, sheet remote",
  },
  { device: record("slow", {}, {}, "超时，请重试"), picture: "off, toast 超时，请重试" },
  { device: record("sensor", { tap: "edit", ...noOnOff }), card: 'push DeviceInfoView "sensor" data=sensor' },
  {
    device: record("camera", { tap: "page", component: "EzvizLivePage", isCamera: true, ...noOnOff }),
    card: 'push EzvizLivePage "EzvizLivePage" cameraData=camera',
  },
  {
    device: record("music", { tap: "page", component: "BackgroundMusic", ...noOnOff }),
    card: 'push BackgroundMusic "BackgroundMusic" data=music',
  },
  { device: record("bare", { component: undefined, ...noOnOff }), card: "", picture: "", roomPicture: "" },
  {
    device: record("socket", { onOffState, isOpenedAtHome: true }, { stateInfo: state({ switch_ch1: false }) }),
    picture: "sheet socket",
    roomPicture: "on",
  },
  {
    device: record("curtain", timed, { stateInfo: state({ switch_ch1: true }, { curtain_up_total_time: 900 }) }),
    card: "sheet curtain",
    picture: 'toast 未设置上下行时间, close, push DeviceInfoView "curtain" data=curtain',
    roomPicture: "off",
  },
  { device: record("timed curtain", timed, { stateInfo: state({ switch_ch1: true }, times) }), picture: "off" },
  {
    device: record("gone", { tap: "switch" }, { offlineState: true, gatewayDeviceKey: "g" }),
    card: 'toast      "Hall" 不在线，\r\n请检查网络连接后重试。',
  },
  {
    device: record("unplugged", {}, { offlineState: true, gatewayDeviceKey: "online" }),
    card: 'toast      "unplugged" 不在线，\r\n请检查网络连接后重试。',
  },
  {
    device: record("lost", {}, { offlineState: true, deviceInfo: { alias: "master", gatewayDeviceKey: "unknown" } }),
    card: 'toast      "lost" 不在线，\r\n请检查网络连接后重试。',
  },
];

beforeEach(() => {
  log = [];
  AppData.gatewayMap.set("g", { deviceKey: "g", alias: "Hall", offline: true });
  AppData.gatewayMap.set("online", { deviceKey: "online", alias: "Attic", offline: false });
});

test.each(CASES)(
  "a tap on the card or on its icon has the right effect for: $device.alias",
  ({ device, card, picture = card, roomPicture = picture }) => {
    const logOf = (tap: () => void) => {
      log = [];
      tap();
      return log.join(", ");
    };
    if (card !== undefined) {
      expect(logOf(() => tapCard(device, host(true)))).toBe(card);
      expect(logOf(() => tapCard(device, host(false)))).toBe(card);
    }
    expect(logOf(() => tapPicture(device, host(true)))).toBe(picture);
    expect(logOf(() => tapPicture(device, host(false)))).toBe(roomPicture);
  },
);

test("a channel is edited with its master, unless its kind can be edited itself", () => {
  const deviceInfo = record("master", {});
  const channel = { ...record("channel", { hasVdevice: undefined }), vdeviceId: 1, masterDeviceKey: "m", deviceInfo };
  editFromCard(channel, host(true));
  editFromSheet(channel, host(true));
  editFromSheet({ ...channel, attachInfo: deviceInfo.attachInfo! }, host(true));
  expect(log).toEqual([
    'push DeviceInfoView "master" data=master',
    "close",
    'push DeviceInfoView "channel" data=master',
    "close",
    'push DeviceInfoView "channel" data=channel',
  ]);
});
