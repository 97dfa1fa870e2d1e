import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { callCloud, createTestHouse, deviceKeyOf, loadedRecord, loadHouse, takeNotices } from "./testCloud";

beforeEach(() => createTestHouse());
afterEach(() => vi.useRealTimers());

const zone = (more: Fields = {}) => {
  const [sensor, siren] = [deviceKeyOf("客厅人体感应器"), deviceKeyOf("客厅报警器")];
  const sound = { sort: "0", type: "controlDevice", deviceKey: siren, cmd: "write", function: { switch_ch1: true } };
  return {
    ...{ houseId: 1, defenceType: 0, defaultDefence: 1, defenceId: 1, defenceCode: 1_798_761_600_000, alias: "大门" },
    ...{ state: "enable", sensorList: [{ deviceKey: sensor, function: { people: true } }] },
    alarmList: [sound, { deviceKey: deviceKeyOf("室内机"), function: { switch_ch1: true } }],
    releaseList: [{ deviceKey: siren, function: { switch_ch1: false } }],
    ...{ delayTime: 90, alarmDelayTime: 90 },
    ...more,
  };
};
const put = (path: string, body: Fields) => callCloud(`PUT defence/${path}`, body)["code"];

test("a zone can be added, changed, disarmed and deleted, and the phones are notified each time", () => {
  expect(put("add", zone())).toBe("0");
  const [{ cmd, data: added }] = takeNotices();
  const { defenceId } = added;
  expect([cmd, added]).toEqual(["addDefence", { ...zone(), defenceId: expect.any(Number) }]);
  expect([defenceId === 1, loadedRecord("defenceId", defenceId)]).toEqual([false, added]);

  const next = zone({ defenceId, alias: "前门", alarmList: [], releaseList: [] });
  expect(put("update", { ...next, defenceId: String(defenceId) })).toBe("0");
  expect([takeNotices(), loadedRecord("defenceId", defenceId)]).toEqual([[{ cmd: "updateDefence", data: next }], next]);

  const defenceList = [{ defenceId: String(defenceId), defenceState: "disable" }];
  expect(put("updateState", { type: null, defenceList })).toBe("0");
  const disarmed = { ...next, state: "disable" };
  expect([takeNotices(), loadedRecord("defenceId", defenceId)]).toEqual([
    [{ cmd: "updateDefenceListState", defenceList }],
    disarmed,
  ]);

  expect(put("delete", { defenceId })).toBe("0");
  expect([takeNotices(), loadedRecord("defenceId", defenceId)]).toEqual([
    [{ cmd: "delDefence", data: disarmed }],
    undefined,
  ]);
});

test("changing a zone to a 24-hour zone arms it", () => {
  put("update", zone({ defenceId: 701, defaultDefence: 0, state: "disable" }));
  expect(loadedRecord("defenceId", 701)).toMatchObject({ state: "enable" });
});

const states = (...zones: [defenceId: number, defenceState: string][]) => ({
  type: "2",
  defenceList: zones.map(([defenceId, defenceState]) => ({ defenceId, defenceState })),
});

test.each<[string, string, () => Fields, string]>([
  ["without a sensor", "add", () => zone({ sensorList: [] }), "4000"],
  ["without a name", "add", () => zone({ alias: " " }), "4000"],
  ["with an invalid delay", "add", () => zone({ delayTime: "soon" }), "4000"],
  ["for another house", "update", () => zone({ defenceId: 701, houseId: 2 }), "4000"],
  ["that doesn't exist", "update", () => zone({ defenceId: 9 }), "6054"],
  ["that doesn't exist", "delete", () => ({ defenceId: 9 }), "6054"],
  ["in an unknown state", "updateState", () => states([701, "off"]), "4000"],
  [
    "that can't be disarmed, together with another",
    "updateState",
    () => states([701, "enable"], [703, "disable"]),
    "4000",
  ],
])("rejects a zone %s and changes nothing (%s)", (_, path, body, code) => {
  const before = loadHouse()["defenceList"];
  expect(put(path, body())).toBe(code);
  expect([takeNotices(), loadHouse()["defenceList"]]).toEqual([[], before]);
});
