// @vitest-environment happy-dom
import { screen } from "@testing-library/react";
import { beforeEach, describe, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import type { DeviceRecord } from "#app/base/records";
import { _publishBackup } from "#app/communication/command/Mqtt";
import { changePushSound, getUserConfig } from "#app/communication/requests/FetchByAccount";
import { AppData } from "#app/model/AppData";
import { type PushError, pushClient } from "#app/platform/push";
import { playPushSound } from "#app/platform/pushSounds";
import { fakeStorage } from "#app/testing/fakeStorage";
import { answer, isSwitchOn, isTextShown, nextPaint, open, press, toasts, type } from "#app/testing/page";
import { AdvancedSetting } from "./AdvancedSetting";
import { DebugFunctionsPage } from "./DebugFunctionsPage";
import { DisplaySetting } from "./DisplaySetting";
import { PushPhoneNumberPage } from "./PushPhoneNumberPage";
import { SoundSetting } from "./SoundSetting";

vi.mock(import("#app/communication/command/Mqtt"));
vi.mock(import("#app/communication/requests/FetchByAccount"));
vi.mock(import("#app/platform/pushSounds"), async (original) => ({ ...(await original()), playPushSound: vi.fn() }));

const chosen = () =>
  screen
    .getAllByRole("button")
    .filter((row) => row.getAttribute("aria-pressed") === "true")
    .map(({ textContent }) => textContent);

beforeEach(() => {
  vi.restoreAllMocks();
  vi.clearAllMocks();
  flags.__login__ = true;
  Object.assign(AppData, { domain: "home1", token: "t", userId: 7 });
});

describe("message settings", () => {
  const flip = () => {
    screen.getByRole("switch").click();
    return nextPaint();
  };
  const fail = (fault?: PushError) => vi.spyOn(pushClient, "error", "get").mockReturnValue(fault);

  test("the switch unregisters the phone from push, registers it again, and is stored", async () => {
    fail();
    const { unmount } = open(AdvancedSetting);
    await nextPaint();
    expect(isSwitchOn()).toBe(true);
    await flip();
    expect([isSwitchOn(), pushClient.stopped, fakeStorage.get("jPush")]).toEqual([false, true, '{"jPush":false}']);
    unmount();
    open(AdvancedSetting);
    await nextPaint();
    expect(isSwitchOn()).toBe(false);
    await flip();
    expect([isSwitchOn(), pushClient.stopped, pushClient.alias]).toEqual([true, false, "home1"]);
    expect(fakeStorage.get("jPush")).toBe('{"jPush":true}');
  });

  test.each<[PushError, RegExp]>([
    ["unreachable", /服务器无法/],
    ["refused", /连不上推送服务/],
  ])("the switch is off with a reason if push doesn't reach the phone (%s)", async (fault, reason) => {
    fail(fault);
    open(AdvancedSetting);
    await nextPaint();
    expect([isSwitchOn(), reason.test(screen.getByRole("status").textContent!)]).toEqual([false, true]);
    expect(fakeStorage.has("jPush"), "the stored choice stays for the next login").toBe(false);
    await flip();
    expect([isSwitchOn(), fakeStorage.get("jPush")]).toEqual([false, '{"jPush":true}']);
  });

  test("without permission for notifications, alarms sound in the open app until the user switches them off", async () => {
    fail("forbidden");
    open(AdvancedSetting);
    await nextPaint();
    expect(isSwitchOn()).toBe(true);
    expect(screen.getByRole("status").textContent).toMatch(/^浏览器未允许通知，只有打开应用/);
    await flip();
    expect([isSwitchOn(), pushClient.stopped, fakeStorage.get("jPush")]).toEqual([false, true, '{"jPush":false}']);
    expect(screen.queryByRole("status")).toBeNull();
  });
});

describe("the notification sound", () => {
  test.each([
    [undefined, "默认"],
    ["no JSON", "默认"],
    ['{"defence":"gone.mp3"}', "默认"],
    ['{"defence":"sound_police.mp3","device":"default"}', "警笛"],
    ['{"disableSound":true,"defence":"sound_young.mp3"}', "静音"],
  ])("stored as %s is shown as %s", (pushSound, name) => {
    open(SoundSetting);
    answer(getUserConfig, { pushSound });
    expect(chosen()).toEqual([name]);
  });

  test("is played on a tap, and stored on saving", () => {
    const { top } = open(SoundSetting);
    answer(getUserConfig, "网络请求失败");
    press("保存");
    expect([toasts, chosen()]).toEqual([["网络请求失败", "请选择一项"], []]);
    expect(changePushSound).not.toHaveBeenCalled();
    const save = (name: string) => {
      press(name);
      press("保存");
      return vi.mocked(changePushSound).mock.lastCall![0];
    };
    const sound = "sound_police.mp3";
    const value = `{"defence":"${sound}","device":"${sound}"}`;
    expect(save("警笛")).toEqual({ name: "pushSound", value });
    expect(playPushSound).toHaveBeenLastCalledWith(sound);
    answer(changePushSound, "失败");
    expect([top().name, chosen()]).toEqual(["page", ["警笛"]]);
    expect(save("静音")).toEqual({ name: "pushSound", value: '{"disableSound":true}' });
    answer(changePushSound);
    expect([toasts.at(-1), top().name]).toEqual(["保存成功", "below"]);
  });

  test("causes no error message if it can't be loaded after the page has closed", () => {
    open(SoundSetting).unmount();
    answer(getUserConfig, "网络请求失败");
    expect(toasts).toEqual([]);
  });
});

describe("debug functions", () => {
  const gateways = (...list: Partial<DeviceRecord>[]) => {
    AppData.gatewayMap = new Map(list.map((own) => [own.alias!, { deviceKey: own.alias!, ...own }]));
  };

  test("an online gateway must be selected", () => {
    gateways({ alias: "g1", offline: true });
    const { unmount } = open(DebugFunctionsPage);
    press("备份数据库");
    unmount();
    gateways({ alias: "g1" });
    open(DebugFunctionsPage);
    press("备份数据库");
    expect(toasts).toEqual(["没有在线网关", "请选择一个网关"]);
  });

  test("each function sends its command if the gateway is online", () => {
    vi.useFakeTimers({ now: new Date(2027, 0, 2, 3, 4, 5) });
    gateways({ alias: "g1" }, { alias: "g2" });
    open(DebugFunctionsPage);
    press("g2");
    press("立即备份日志");
    press("确定");
    press("定时备份日志");
    press("确定");
    expect(screen.getByText(/到 2027-01-02 03:04:05 为止/)).toBeTruthy();
    press("确定");
    press("备份数据库");
    press("确定");
    AppData.gatewayMap.get("g2")!.offline = true;
    press("备份数据库");
    press("确定");
    expect(vi.mocked(_publishBackup).mock.calls).toEqual([
      ["g2", { logBackup: "" }],
      ["g2", { logBackup: "2027-01-02 03:04:05" }],
      ["g2", { databaseBackup: "" }],
    ]);
  });
});

describe("phone numbers for text messages", () => {
  const NUMBERS = ["13900000001", "13900000002", "13900000003", "13900000004"];
  const slot = (place: number) => `请输入手机号： ${place}`;

  test("are saved without gaps, including those beyond the slots", () => {
    const { top } = open(PushPhoneNumberPage);
    answer(getUserConfig, { pushPhone: JSON.stringify({ phoneList: NUMBERS }) });
    type(slot(2), "");
    press("保存");
    press("确定");
    const [{ value }] = vi.mocked(changePushSound).mock.lastCall! as unknown as [{ value: string }];
    expect(JSON.parse(value)).toEqual({ phoneList: [NUMBERS[0], NUMBERS[2], NUMBERS[3]], disablePush: false });
    answer(changePushSound);
    expect([toasts, top().name]).toEqual([["保存成功"], "below"]);
  });

  test.each([
    ["", "请先输入手机号码"],
    ["12900000001", "手机号码有误，请重填"],
    ["139.0000.0001", "手机号码有误，请重填"],
    ["139.00000001", undefined],
  ])("'%s' alone, in the last slot, causes the error: %s", (number, fault) => {
    open(PushPhoneNumberPage);
    answer(getUserConfig, {});
    if (number) type(slot(3), number);
    press("保存");
    expect([toasts[0], isTextShown("提示")]).toEqual([fault, !fault]);
  });
});

test.each([
  ["LanguageSetting", "LanguageSetting", undefined, "中文", "English", '{"language":"EN"}', "below"],
  ["LanguageSetting", "LanguageSetting", '{"language":"ChTra"}', "繁體", "中文", '{"language":"CH"}', "below"],
  ["TypefaceSetting", "FontSize", undefined, "标准", "小", '{"fontSize":-2}', "WelcomePage"],
  ["TypefaceSetting", "FontSize", '{"fontSize":3}', "标准", "特大", '{"fontSize":8}', "WelcomePage"],
])("%s with the stored value %s = %s selects %s", (component, key, before, ticked, other, after, end) => {
  if (before) fakeStorage.set(key, before);
  const { top } = open(DisplaySetting, {}, { component });
  expect(chosen()).toEqual([ticked]);
  press(other);
  press("保存");
  expect([fakeStorage.get(key), top().name]).toEqual([after, end]);
});
