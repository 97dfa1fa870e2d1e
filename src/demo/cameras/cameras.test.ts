import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { accounts, callCloud, createTestHouse, deviceKeyOf, home, homes, takeNotifications } from "../cloud/testCloud";
import type { Device } from "../devices/Device";
import { showcaseHouse } from "../house/showcaseHouse";
import type { ServerReply } from "../network/server";
import { cameraState } from "./cameraState";
import { simulateMotion } from "./motion";
import { reportsMotion } from "./reportsMotion";
import { VendorService } from "./VendorService";

let vendorService: VendorService;
beforeEach(() => {
  createTestHouse(showcaseHouse);
  vendorService = new VendorService(homes, accounts, 8554);
});
afterEach(() => vi.useRealTimers());

const [TP7, C6HN] = ["红外影音球型摄像头 TP7", "红外影音C6HN互联网摄像机"];
const camera = (name: string): Device => home.house.devices.get(deviceKeyOf(name))!;
const serialOf = (name: string) => deviceKeyOf(name).slice(11);
const tokenOf = (typecode: string) => callCloud("PUT escrow/getToken", { typecode })["token"];

const callVendor = (path: string, body: Fields, token = "") =>
  vendorService.answer({ method: "POST", path: `/makers/${path}`, headers: { token }, body }) as ServerReply;

test.each([
  [TP7, 4, { type: 1 }],
  [C6HN, 5, { channelNo: "1", alarmType: "motiondetect" }],
])(
  "motion in front of %s adds a message with an image, notifies the phone and triggers its zone, every time",
  (name, type, wanted) => {
    const siren = home.house.devices.get(deviceKeyOf("安防报警器"))!;
    const { deviceKey } = siren.record;
    const alarmList = [{ type: "controlDevice", deviceKey, function: { switch_ch1: true } }];
    callCloud("PUT defence/add", {
      ...{ alias: "门口", defaultDefence: "1", alarmList, releaseList: [] },
      sensorList: [{ deviceKey: deviceKeyOf(name), function: wanted }],
    });
    for (const _ of "12") {
      home.simulateChange(siren, { switch_ch1: false });
      expect(simulateMotion(home, camera(name))).toBe(true);
      expect(siren.state.function["switch_ch1"]).toBe(true);
      expect(takeNotifications()[0].extras).toEqual({ type, deviceKey: deviceKeyOf(name) });
    }
    const { alarmInfoList } = callCloud(
      "PUT alarminfo/getlist/",
      {},
      { devicekey: deviceKeyOf(name), pagenum: 1, pagesize: 10 },
    );
    const pictures = alarmInfoList.flatMap(({ remark }: Fields) => (remark ? JSON.parse(remark).body.pictureList : []));
    expect(pictures).toEqual(Array(2).fill({ url: expect.stringMatching(/^data:image/) }));
  },
);

test("the push switches of a camera stop its notifications, but its alarms are still listed", () => {
  const deviceKey = deviceKeyOf(C6HN);
  home.house.zones.clear();
  callCloud("PUT device/update", { deviceKey, push_main_switch: true, push_defence_disable_switch: false });
  simulateMotion(home, camera(C6HN));
  expect([takeNotifications(), home.alarms.of(deviceKey).length]).toEqual([[], 1]);
  cameraState(camera(C6HN)).isWatching = false;
  expect([simulateMotion(home, camera(C6HN)), home.alarms.of(deviceKey).length]).toEqual([false, 1]);
});

const FRIDAY = "2027-01-01";
test.each([
  [{ beginTime: "08:00:00", endTime: "18:00:00", period: "Friday" }, "08:00:00", "18:00:00"],
  [{ beginTime: "22:00:00", endTime: "06:00:00", period: "Thursday" }, "05:59:00", "22:00:00"],
  [{ beginTime: "22:00:00", endTime: "06:00:00", period: "workday" }, "22:00:00", "21:59:00"],
  [{ beginTime: `${FRIDAY} 08:00:00`, endTime: `${FRIDAY} 09:00:00`, period: "once" }, "08:30:00", "09:00:00"],
])("a camera detects motion according to its plan: %j", (rule, within, without) => {
  const ask = (operation: string, given: Fields = {}) =>
    callVendor(`lechange/${operation}`, { deviceId: serialOf(TP7), ...given }, tokenOf("KRVLeChange")).body as Fields;
  const watches = (time: string) => reportsMotion(camera(TP7), new Date(`${FRIDAY}T${time}`).getTime());
  // The rules of a new plan have no `enable` field.
  expect(ask("modifyDeviceAlarmPlan", { rules: [rule] })["ok"]).toBe(true);
  expect(ask("getDeviceAlarmStatus")["rules"]).toEqual([{ enable: true, ...rule }]);
  expect([watches(within), watches(without)]).toEqual([true, false]);
  ask("controlDeviceAlarmStatus", { enable: false });
  expect(watches(within)).toBe(false);
});

test("a vendor's service accepts only its own token, and reports an offline camera", () => {
  const live = (token: string) => callVendor("ezviz/live", { deviceId: serialOf(C6HN) }, token).body as Fields;
  const token = tokenOf("EscrowEzviz");
  expect(live(token)["address"]).toMatch(/^rtsp:/);
  for (const wrong of ["", tokenOf("KRVLeChange"), accounts.issue(accounts.demo, "access")])
    expect(live(wrong)["ok"]).toBe(false);
  camera(C6HN).record.offline = true;
  expect(live(token)).toEqual({ ok: false, message: "设备离线" });
});

test("a memory card is empty once its formatting has finished", async () => {
  vi.setSystemTime(`${FRIDAY}T20:00:00`);
  const token = tokenOf("EscrowEzviz");
  const serial = serialOf(C6HN);
  const ask = (operation: string) =>
    callVendor(`ezviz/${operation}`, { deviceId: serial, day: FRIDAY }, token).body as Fields;
  const card = () => {
    const form = { accessToken: token, deviceSerial: serial, channel: "1" };
    return (callVendor("ezviz/api/lapp/device/status/get", form).body as Fields)["data"].diskState[0];
  };
  expect([card(), ask("records")["list"].length > 0]).toEqual(["0", true]);
  expect([ask("formatStorage")["ok"], card()]).toEqual([true, "2"]);
  await vi.advanceTimersByTimeAsync(20_000);
  expect([card(), ask("records")["list"]]).toEqual(["0", []]);
  accounts.expire();
  expect(callVendor("ezviz/api/lapp/device/status/get", { accessToken: token }).body).toMatchObject({ code: 10002 });
});

test("of the new cameras, one needs Wi-Fi, one can be added, and one belongs to another account", async () => {
  const token = tokenOf("EscrowEzviz");
  const ask = async (operation: string, deviceId: string, more: Fields = {}) => {
    const answer = Promise.resolve(callVendor(`ezviz/${operation}`, { deviceId, ...more }, token));
    await vi.advanceTimersByTimeAsync(10_000);
    const { ok, message } = (await answer).body as Fields;
    return ok || message;
  };
  const states = () =>
    Promise.all(["C60000001", "C60000002", "C60000003"].map((serial) => ask("checkDeviceBindOrNot", serial)));
  expect(await states()).toEqual([true, "可以直接添加", "已经被当前账号绑定"]);
  const bound = callCloud("POST device/account", { deviceKey: "EscrowEzvizC60000003" });
  expect(bound).toMatchObject({ result: 0, wechat: expect.not.stringContaining(accounts.demo.phone) });

  const wifi = { ssid: "Home", password: "12345678" };
  expect(await ask("cameraOnWireless", "C60000001", { ...wifi, code: "WRONG" })).toBe("摄像头连接WiFi失败");
  expect(await ask("cameraOnWireless", "C60000001", { ...wifi, code: "QWERTY" })).toBe(true);
  expect((await states())[0]).toBe("可以直接添加");
});
