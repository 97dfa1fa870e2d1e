import { beforeEach, expect, test } from "vitest";
import { flags } from "../../base/flags";
import type { DefenceRecord } from "../../base/records";
import { AppData, cleanAppData } from "../../model/AppData";
import { turnAll, turned, turnZone } from "./arming";

const OFFLINE = "不在线，请检查电源和网络是否已连接";

const zone = (defenceId: number, state: string, sensor = "door", more: Partial<DefenceRecord> = {}): DefenceRecord => ({
  defenceId,
  alias: `z${defenceId}`,
  state,
  sensorList: [{ deviceKey: sensor, function: {} }],
  ...more,
});
const on = (...ids: number[]) => ids.map((id) => ({ defenceId: String(id), defenceState: "enable" }));
const off = (...ids: number[]) => ids.map((id) => ({ defenceId: String(id), defenceState: "disable" }));

beforeEach(() => {
  cleanAppData();
  flags.__login__ = true;
  AppData.deviceMap.set("door", { deviceKey: "door", alias: "大门" });
  AppData.deviceMap.set("window", { deviceKey: "window", alias: "窗", offlineState: true });
});

test.each([
  ["an armed one", zone(1, "enable"), { send: off(1), told: [] }],
  ["a disarmed one", zone(1, "disable", "door", { defaultDefence: "1" }), { send: on(1), told: [] }],
  ["one that can't be armed", zone(1, "disable", "window"), { send: [], told: [`开启失败窗${OFFLINE}`] }],
  ["one that can't be disarmed", zone(1, "enable", "window"), { send: [], told: [`关闭失败窗${OFFLINE}`] }],
  ["a 24-hour one", zone(1, "enable", "door", { defaultDefence: 0 }), { send: [], told: ["24小时防区,不能撤防"] }],
  [
    "one of the copy",
    zone(1, "disable", "window", { defaultDefence: "0" }),
    { send: [], told: ["24小时防区,不能撤防"] },
  ],
])("a tap on a zone: %s", (_, tapped, arming) => {
  expect(turnZone(tapped, turned(tapped))).toEqual(arming);
});

const always = zone(9, "disable", "door", { defaultDefence: "0" });
const named = (id: number) => `防区 'z${id}' 窗${OFFLINE}`;

test.each([
  {
    name: "one is left out and named",
    zones: [zone(1, "disable"), zone(2, "disable", "window"), zone(3, "disable"), zone(4, "enable"), always],
    arming: { send: on(1, 3), told: [named(2)] },
  },
  {
    name: "none can be sent",
    zones: [zone(1, "disable", "window"), zone(2, "disable", "window"), zone(3, "enable")],
    arming: { send: [], told: [named(1), named(2), "所有安防的设备都不在线,请检查电源和网络是否已连接"] },
  },
  {
    name: "an offline sensor of an armed zone doesn't matter",
    zones: [zone(1, "enable", "window"), zone(2, "enable"), always],
    arming: { send: [], told: ["当前已是全部布防"] },
  },
])("all are armed: $name", ({ zones, arming }) => {
  expect(turnAll(zones, "enable", true)).toEqual(arming);
});

test("all are disarmed, but for those that watch day and night", () => {
  const zones = [zone(1, "enable"), zone(2, "disable"), { ...always, state: "enable" }];
  expect(turnAll(zones, "disable", true)).toEqual({ send: off(1), told: [] });
  expect(turnAll(zones.slice(1), "disable", true)).toEqual({ send: [], told: ["当前已是全部撤防"] });
  // What only seems to be armed is armed again.
  expect(turnAll(zones, "enable", false)).toEqual({ send: on(1, 2), told: [] });
});
