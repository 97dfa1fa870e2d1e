import { afterEach, expect, test } from "vitest";
import { flags } from "#app/base/flags";
import type { DeviceRecord, VdeviceRecord } from "#app/base/records";
import { intercomObj } from "#app/catalogue/kinds/intercoms";
import { AppData } from "./AppData";
import { checkDefence, deepCopy, deleteArrayAccordBy, selectArrayAccordBy } from "./DataOperationTool";
import { arrayToMap } from "./MapConvertTool";

afterEach(() => {
  delete flags.__login__;
  AppData.deviceMap.clear();
  AppData.intercomMap.clear();
});

test('filters treat 1 and "1" as equal, and delete nothing if an item lacks the field', () => {
  const [first, second] = [
    { id: 1, defenceType: "1" },
    { id: 2, defenceType: 0 },
  ];
  expect(deleteArrayAccordBy([first, second], { defenceType: 1 })).toEqual([second]);
  expect(selectArrayAccordBy([first, second], { defenceType: 1, id: "1" })).toEqual([first]);
  const withGap = [first, { id: 3 }];
  expect(deleteArrayAccordBy(withGap, { defenceType: 1 })).toBe(withGap);
  expect(selectArrayAccordBy(withGap, { defenceType: 1 })).toEqual([first]);
  expect(deleteArrayAccordBy(undefined, { defenceType: 1 })).toEqual([]);
});

test("a later item with the same id replaces the earlier one, in its position", () => {
  const map = arrayToMap([{ id: 7, n: 1 }, { id: 8 }, { id: "7", n: 2 }] as { id: unknown }[], "id");
  expect([...map]).toEqual([
    ["7", { id: "7", n: 2 }],
    ["8", { id: 8 }],
  ]);
});

test("a deep copy preserves null, shares descriptors, and handles circular references", () => {
  const attachInfo = Object.freeze({ onOffState: () => true }) as never;
  const master = { deviceKey: "d", commonFlag: null, attachInfo, vdeviceList: [] } as DeviceRecord;
  const channel: VdeviceRecord = { vdeviceId: 1, masterDeviceKey: "d", deviceInfo: master };
  master.vdeviceList?.push(channel);
  const copy = deepCopy(master);
  expect(copy).toEqual(master);
  expect(copy.commonFlag).toBeNull();
  expect(copy.attachInfo).toBe(attachInfo);
  expect(copy.vdeviceList?.[0]).not.toBe(channel);
  expect(copy.vdeviceList?.[0]?.deviceInfo).toBe(copy);
});

test("returns the name of each offline device of a zone once; indoor stations report their own state", () => {
  AppData.deviceMap.set("a", { deviceKey: "a", alias: "门磁", offlineState: true });
  AppData.deviceMap.set("b", { deviceKey: "b", alias: "烟感", offlineState: false, offline: true });
  AppData.deviceMap.set("c", { deviceKey: "c", alias: "", offlineState: true });
  AppData.intercomMap.set("i", { deviceKey: "i", alias: "室内机", attachInfo: intercomObj, offlineState: true });
  const zone = ["a", "i", "gone", "a", "b"].map((deviceKey) => ({ deviceKey }));
  expect(checkDefence(zone)).toBe("门磁");
  AppData.intercomMap.get("i")!.offline = true;
  expect(checkDefence(zone)).toBe("门磁,室内机");
  expect(checkDefence([{ deviceKey: "b" }])).toBe("");
  expect(checkDefence([{ deviceKey: "c" }]), "a device without a name is listed by its key").toBe("c");
  flags.__login__ = false;
  expect(checkDefence(zone), "ignores the cloud's states after a gateway login").toBe("");
});
