import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import {
  callCloud,
  createTestHouse,
  findByName,
  home,
  loadedRecord,
  takeNotices,
  takeNotifications,
} from "../cloud/testCloud";
import { showcaseHouse } from "../house/showcaseHouse";

beforeEach(() => createTestHouse(showcaseHouse));
afterEach(() => vi.useRealTimers());

const device = (name: string) => home.house.devices.get(findByName(`安防${name}`)["deviceKey"])!;

/** Sends a command to a device. Returns its reports during the next 20 s, each with the time passed. */
async function follow(name: string, orders: Fields): Promise<[seconds: number, state: Fields][]> {
  const { deviceKey, gatewayDeviceKey } = device(name).record;
  home.receive(`${gatewayDeviceKey}/${deviceKey}/command`, JSON.stringify({ cmd: "write", function: orders }));
  const reports: [number, Fields][] = [];
  for (let tenths = 0; tenths < 200; tenths++) {
    reports.push(...takeNotices().map((report): [number, Fields] => [tenths / 10, report["function"]]));
    await vi.advanceTimersByTimeAsync(100);
  }
  return reports;
}

test("a gas alarm replies once its arm has turned the valve, and reports the end of a self-check", async () => {
  expect(await follow("燃气报警器", { robot_status: "off" })).toEqual([[2.5, { robot_status: "off" }]]);
  expect(await follow("燃气报警器", { sensor_check: "start" })).toEqual([
    [0, { sen_status: "init" }],
    [2.5, { sen_status: "ok" }],
  ]);
});

test("a gas leak closes the valve, also if it is opened again", async () => {
  home.write(device("燃气报警器"), { function: { alarm: "mild" } });
  await vi.advanceTimersByTimeAsync(5000);
  expect(device("燃气报警器").state.function).toMatchObject({ density: "12", robot_status: "off" });
  takeNotices();
  expect(await follow("燃气报警器", { robot_status: "on" })).toEqual([
    [2.5, { robot_status: "on" }],
    [5, { robot_status: "off" }],
  ]);
});

test("every alarm is logged, but phones are notified only if the device's push switch is on", () => {
  const { deviceKey } = findByName("安防紧急按钮");
  const log = () =>
    callCloud("GET alarminfo/", {}, { devicekey: deviceKey, pagenum: "1", pagesize: "10" })["alarmInfoList"];
  const press = () => {
    for (const sos of [false, true]) home.write(device("紧急按钮"), { function: { sos } });
  };
  press();
  callCloud("PUT device/update", { deviceKey, push_main_switch: false });
  press();
  expect([log().length, takeNotifications()]).toMatchObject([2, [{ content: "安防紧急按钮：紧急告警" }]]);
});

test("an unlocked door locks itself again, and the users of its lock can be named", async () => {
  expect(await follow("智能门锁", { unlocking: true, lock_addr: "0000A1B2" })).toEqual([
    [0, { unlocking: true, lock_addr: "0000A1B2" }],
    [5, { unlocking: false }],
  ]);
  const { deviceKey } = findByName("安防智能门锁");
  const userList = [{ user_no: "3", user_no_alias: "奶奶" }];
  const name = (devicekey: string, body: Fields) =>
    callCloud("PUT device/smartlock/update", body, { devicekey })["code"];
  expect(name(deviceKey, { userList })).toBe("0");
  expect(takeNotices()).toEqual([{ cmd: "updateSmartLock", data: { deviceKey, userList } }]);
  expect([name(deviceKey, { userList: [{}] }), name(findByName("安防电源时序器")["deviceKey"], { userList })]).toEqual([
    "4000",
    "60037",
  ]);
  expect(JSON.parse(loadedRecord("deviceKey", deviceKey)!["stateInfo"]).function.user_no_list).toEqual(userList);
});
