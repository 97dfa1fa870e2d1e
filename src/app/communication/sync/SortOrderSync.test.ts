import { beforeEach, expect, test, vi } from "vitest";
import { addListener } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Fields, HouseRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import { arrayToMap } from "#app/model/MapConvertTool";
import { DataClassification } from "#app/model/modelLoading";
import { sent } from "#app/testing/httpFake";
import { loadTestHouse } from "#app/testing/testHouse";
import { requestSortOrder, roomSortAction } from "./SortOrderSync";

const log = vi.hoisted(() => [] as string[]);
/** Names of the tables that were written to the cache together. */
const written = vi.hoisted(() => [] as string[][]);

vi.mock(import("#app/base/toast"), () => ({ toastShow: vi.fn() }));
vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));
vi.mock(import("#app/model/sqlCache"), async (original) => ({
  ...(await original()),
  replaceTables(tables: Record<string, Iterable<Fields>>) {
    written.push(Object.keys(tables));
    const { t_room, t_scene, t_commondev } = tables;
    log.push(`rooms ${Array.from(t_room, ({ roomId }) => roomId)}`);
    log.push(`scenes ${Array.from(t_scene, ({ sceneId }) => sceneId)}`);
    log.push(`favourites ${Array.from(t_commondev, ({ id }) => id)}`);
  },
}));

for (const name of ["room", "defence", "scene"] as const) addListener(name, () => log.push(`! ${name}`));

beforeEach(() => {
  vi.clearAllMocks();
  log.length = 0;
  sent.length = 0;
  AppData.roomMap = arrayToMap([{ roomId: 1, roomSenenDevSortList: "[]" }, { roomId: "2" }, { roomId: 3 }], "roomId");
  AppData.sceneMap = arrayToMap(
    [
      { sceneId: 10, roomId: 1 },
      { sceneId: 11, roomId: "" },
      { sceneId: 12, roomId: 1, commonFlag: "2" },
      { sceneId: 13, roomId: 99 },
      { sceneId: 14, commonFlag: 2 },
    ],
    "sceneId",
  );
  AppData.commonDevMap = new Map([[5, { type: 1, id: 5, keyword: "old" }]]);
});

test("applies the cloud's order to the model and the cache, and ignores unknown ids", () => {
  roomSortAction(() => log.push("done"));
  const contents = [{ type: 7, keyword: 10 }];
  sent[0].answer(undefined, {
    roomList: [{ id: "3" }, { id: 77 }, null, { id: 2 }, { id: 3 }],
    commonList: [
      { type: 3, id: 101, keyword: "14" },
      { type: 4, id: 102, keyword: 6 },
      { type: 3, id: 103, keyword: 10 },
      { type: 1, id: 104, keyword: "gone" },
      { type: 3, id: 105, keyword: 13 },
      { type: 2, id: 106, keyword: 1 },
    ],
    roomContentSortMap: { 2: contents, 3: "?" },
  });
  expect([...AppData.roomMap.keys()]).toEqual(["3", "2", "1"]);
  expect([...AppData.roomMap.values()].map((room) => room.roomSenenDevSortList)).toEqual([undefined, contents, "[]"]);
  expect([...AppData.sceneMap.values()].map(({ sceneId, commonId }) => [sceneId, commonId])).toEqual([
    [14, 101],
    [13, 105],
    [11, undefined],
    [12, undefined],
    [10, undefined],
  ]);
  expect([...AppData.commonDevMap]).toEqual([
    [102, { type: 4, id: 102, keyword: 6 }],
    [104, { type: 1, id: 104, keyword: "gone" }],
  ]);
  expect(log).toEqual([
    ...["! room", "! defence", "! scene", "done"],
    ...["rooms 3,2,1", "scenes 14,13,11,12,10", "favourites 102,104"],
  ]);
});

test("a loaded home is written to the cache together with its order; a later order is written separately", () => {
  vi.useFakeTimers();
  loadTestHouse();
  Object.assign(flags, { __login__: true, __loginWay__: "internet" });
  written.length = 0;
  DataClassification([{ houseId: 5, roomList: [{ roomId: 1 }, { roomId: 2 }] } as HouseRecord], roomSortAction);
  sent[0].answer(undefined, { roomList: [{ id: 2 }] });
  expect(written).toEqual([]);
  vi.advanceTimersByTime(100);
  const ordered = ["t_room", "t_scene", "t_commondev"];
  expect(written).toEqual([expect.arrayContaining([...ordered, "t_house", "t_device"])]);
  expect(log).toContain("rooms 2,1");
  roomSortAction();
  sent[1].answer();
  expect(written.slice(1)).toEqual([ordered]);
  vi.useRealTimers();
});

test("an order that arrives before its home is applied when the home is loaded", () => {
  const { apply } = requestSortOrder();
  sent[0].answer(undefined, { roomList: [{ id: 3 }] });
  expect([log, [...AppData.roomMap.keys()]]).toEqual([[], ["1", "2", "3"]]);
  apply(() => log.push("done"));
  expect([...AppData.roomMap.keys()]).toEqual(["3", "1", "2"]);
  expect(log.slice(0, 4)).toEqual(["! room", "! defence", "! scene", "done"]);
});

test.each([
  ["until its order arrives", (call: (typeof sent)[0]) => call.answer(), 0],
  ["until the request for its order fails", (call: (typeof sent)[0]) => call.break(), 0],
  ["no longer than 300 ms", () => {}, 300],
])("a loaded home waits %s", (_, end, more) => {
  vi.useFakeTimers();
  const order = requestSortOrder();
  const shown = vi.fn(() => order.apply(() => log.push("done")));
  order.whenReady(shown);
  vi.advanceTimersByTime(299);
  expect(shown).not.toHaveBeenCalled();
  end(sent[0]);
  vi.advanceTimersByTime(more);
  expect(shown).toHaveBeenCalledOnce();
  if (more > 0) sent[0].answer();
  vi.runAllTimers();
  vi.useRealTimers();
  expect(shown).toHaveBeenCalledOnce();
  expect(log.filter((entry) => entry === "done")).toHaveLength(1);
});

test("requests the order again if another house was loaded", () => {
  AppData.houseId = 3;
  const { apply } = requestSortOrder();
  sent[0].answer(undefined, { roomList: [{ id: 3 }], commonList: [{ type: 1, id: 7, keyword: "of the first house" }] });
  AppData.houseId = 99;
  apply(() => log.push("done"));
  expect([log, [...AppData.roomMap.keys()], [...AppData.commonDevMap.keys()]]).toEqual([[], ["1", "2", "3"], [5]]);
  expect(sent[1].headers["houseId"]).toBe("99");
  sent[1].answer(undefined, { roomList: [{ id: 2 }] });
  expect([...AppData.roomMap.keys()]).toEqual(["2", "1", "3"]);
  expect(log).toContain("done");
});

test("if the order is empty, keeps the order of the rooms and moves scenes in rooms to the end", () => {
  roomSortAction();
  sent[0].answer();
  expect([...AppData.roomMap.keys()]).toEqual(["1", "2", "3"]);
  expect([...AppData.sceneMap.keys()]).toEqual(["11", "12", "13", "14", "10"]);
  expect(AppData.commonDevMap.size).toBe(0);
  expect(log.at(-1), "the cache contains no favorites either").toBe("favourites ");
});

test("after a failure, shows a toast, keeps the order and calls back", () => {
  roomSortAction(() => log.push("done"));
  sent[0].break();
  expect(vi.mocked(toastShow).mock.calls).toEqual([["排序失败"]]);
  expect(AppData.commonDevMap.size).toBe(1);
  expect(log).toEqual(["done"]);
});

test.each<[string, (call: (typeof sent)[0]) => void, string[], string[]]>([
  [
    "uses the known order if the request to the cloud fails before the home is loaded",
    (call) => call.break(),
    ["3", "1", "2"],
    ["排序失败"],
  ],
  ["uses the known order until the cloud's arrives", () => {}, ["3", "1", "2"], []],
  [
    "uses the cloud's order if it has already arrived",
    (call) => call.answer(undefined, { roomList: [{ id: 2 }] }),
    ["2", "1", "3"],
    [],
  ],
])("%s", (_, answer, rooms, toasts) => {
  const { apply } = requestSortOrder((next) =>
    next({ roomList: [{ id: 3 }], commonList: [{ type: 1, id: 7, keyword: "a" }] }),
  );
  answer(sent[0]);
  apply(() => log.push("done"));
  expect([...AppData.roomMap.keys()]).toEqual(rooms);
  expect(vi.mocked(toastShow).mock.calls.flat()).toEqual(toasts);
  if (!log.includes("done")) sent[0].answer(undefined, { roomList: [{ id: 1 }] });
  expect(log.filter((entry) => entry === "done")).toHaveLength(1);
});
