import { beforeEach, expect, test } from "vitest";
import type { DefenceRecord } from "#app/base/records";
import { smokeAlarmObj } from "#app/catalogue/kinds/alarms";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { nextZoneState, planAllZoneChanges, planZoneChange } from "./arming";

const OFFLINE = "不在线，请检查电源和网络是否已连接";

const watching = (defenceId: number, state: string, ...sensors: string[]): DefenceRecord => ({
  defenceId,
  alias: `z${defenceId}`,
  state,
  sensorList: sensors.map((deviceKey) => ({ deviceKey, function: {} })),
});
const zone = (defenceId: number, state: string, sensor = "door", more: Partial<DefenceRecord> = {}): DefenceRecord => ({
  ...watching(defenceId, state, sensor),
  ...more,
});
const on = (...ids: number[]) => ids.map((id) => ({ defenceId: String(id), defenceState: "enable" }));
const off = (...ids: number[]) => ids.map((id) => ({ defenceId: String(id), defenceState: "disable" }));
const about = (id: number, text = `窗${OFFLINE}`) => `防区 'z${id}' ${text}`;
const unarmed = (id: number, text?: string) => `${about(id, text)}\n开启失败`;

beforeEach(() => {
  logInToEmptyHome();
  AppData.deviceMap.set("door", { deviceKey: "door", alias: "大门" });
  AppData.deviceMap.set("window", { deviceKey: "window", alias: "窗", offlineState: true });
  const stateInfo = '{"metadata":{"sn":"1","softwareVersion":"2"}}';
  AppData.deviceMap.set("smoke", { deviceKey: "smoke", attachInfo: smokeAlarmObj, stateInfo, saysOffline: true });
  // Its gateway is online.
  AppData.deviceMap.set("stairs", { deviceKey: "stairs", alias: "楼梯", offlineState: false, saysOffline: true });
});

test.each([
  ["an armed zone", zone(1, "enable"), { send: off(1), sensorMessages: [] }],
  ["a disarmed zone", zone(1, "disable", "door", { defaultDefence: "1" }), { send: on(1), sensorMessages: [] }],
  ["a zone that can't be armed", zone(1, "disable", "window"), { send: [], sensorMessages: [`开启失败窗${OFFLINE}`] }],
  [
    "a zone that can't be disarmed",
    zone(1, "enable", "window"),
    { send: [], sensorMessages: [`关闭失败窗${OFFLINE}`] },
  ],
  [
    "a 24-hour zone",
    zone(1, "enable", "door", { defaultDefence: 0 }),
    { send: [], message: "24小时防区,不能撤防", sensorMessages: [] },
  ],
  [
    "a 24-hour zone from the cache",
    zone(1, "disable", "window", { defaultDefence: "0" }),
    { send: [], message: "24小时防区,不能撤防", sensorMessages: [about(1)] },
  ],
  [
    "a zone with an offline and a deleted sensor",
    watching(1, "disable", "stairs", "door", "gone"),
    { send: on(1), sensorMessages: [about(1, `楼梯${OFFLINE}`), about(1, "有触发设备已被删除")] },
  ],
  ["a zone whose sensor is asleep", zone(1, "disable", "smoke"), { send: on(1), sensorMessages: [] }],
  ["a zone without sensors", zone(1, "disable", "gone"), { send: [], message: "请添加触发条件", sensorMessages: [] }],
  ["an armed zone without sensors", zone(1, "enable", "gone"), { send: off(1), sensorMessages: [] }],
])("plans a tap on %s", (_, tapped, arming) => {
  expect(planZoneChange(tapped, nextZoneState(tapped))).toEqual(arming);
});

const always = zone(9, "disable", "door", { defaultDefence: "0" });

test.each([
  {
    name: "skips a blocked zone and names it",
    zones: [zone(1, "disable"), zone(2, "disable", "window"), zone(3, "disable"), zone(4, "enable"), always],
    arming: { send: on(1, 3), sensorMessages: [unarmed(2)] },
  },
  {
    name: "sends nothing if all zones are blocked",
    zones: [zone(1, "disable", "window"), watching(2, "disable", "stairs", "window"), zone(3, "enable")],
    arming: {
      send: [],
      message: "所有安防的设备都不在线,请检查电源和网络是否已连接",
      sensorMessages: [unarmed(1), unarmed(2, `楼梯,窗${OFFLINE}`)],
    },
  },
  {
    name: "reports sensor problems if all zones are armed already",
    zones: [zone(1, "enable", "window"), zone(2, "enable"), zone(3, "enable", "stairs"), zone(4, "enable", "gone")],
    arming: {
      send: [],
      message: "当前已是全部布防",
      sensorMessages: [about(1), about(3, `楼梯${OFFLINE}`), about(4, "请添加触发条件")],
    },
  },
  {
    name: "skips a zone without sensors",
    zones: [zone(1, "disable", "gone"), zone(2, "disable")],
    arming: { send: on(2), sensorMessages: [unarmed(1, "请添加触发条件")] },
  },
  {
    name: "reports sensor problems of a newly armed and of a 24-hour zone",
    zones: [zone(1, "disable", "stairs"), zone(2, "enable", "window", { defaultDefence: 0 })],
    arming: { send: on(1), sensorMessages: [about(1, `楼梯${OFFLINE}`), about(2)] },
  },
])("arming all zones: $name", ({ zones, arming }) => {
  expect(planAllZoneChanges(zones, "enable", true)).toEqual(arming);
});

test("disarming all zones skips 24-hour zones", () => {
  const zones = [zone(1, "enable", "gone"), zone(2, "disable", "stairs"), { ...always, state: "enable" }];
  expect(planAllZoneChanges(zones, "disable", true)).toEqual({ send: off(1), sensorMessages: [] });
  const stuck = zone(4, "enable", "window");
  expect(planAllZoneChanges([...zones, stuck], "disable", true).sensorMessages).toEqual([`${about(4)}\n关闭失败`]);
  expect(planAllZoneChanges(zones.slice(1), "disable", true)).toEqual({
    send: [],
    message: "当前已是全部撤防",
    sensorMessages: [],
  });
});

test("while the home may be stale, arming all zones includes those that seem armed, and reports no deleted sensors", () => {
  session.outdated = true;
  const zones = [zone(1, "enable"), zone(2, "disable", "gone")];
  expect(planAllZoneChanges(zones, "enable", false)).toEqual({ send: on(1, 2), sensorMessages: [] });
});
