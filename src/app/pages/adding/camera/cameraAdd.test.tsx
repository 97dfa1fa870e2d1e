// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { EZVIZ_MARK } from "#app/base/cameraModels";
import { addListener } from "#app/base/events";
import type { Fields } from "#app/base/records";
import * as ezviz from "#app/communication/cameras/EzvizModule";
import * as leChange from "#app/communication/cameras/LeChange";
import { getDeviceBindStatus } from "#app/communication/requests/BindRequests";
import { checkoutVerificationCode, getIsRegisterAccount } from "#app/communication/requests/CameraRequests";
import { addDevice } from "#app/communication/requests/DeviceRequests";
import { getErrorMessage } from "#app/communication/rest/errorTexts";
import { AppData } from "#app/model/AppData";
import { pressBackKey } from "#app/navigation/backKey";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, isTextShown, open, press, toasts, type } from "#app/testing/page";
import "#app/testing/fakeStorage";
import { AddCamera } from "./AddCamera";
import { AddEzvizCamera } from "./AddEzvizCamera";
import { CamePasswordCheckPage } from "./CamePasswordCheckPage";
import { CameraInitPage } from "./CameraInitPage";
import { EzvizConfigNetPage } from "./EzvizConfigNetPage";
import { LeChangeConfigWifiPage } from "./LeChangeConfigWifiPage";
import { LechangeConnectWifiPages } from "./LechangeConnectWifiPages";

vi.mock(import("#app/communication/cameras/EzvizModule"));
vi.mock(import("#app/communication/cameras/LeChange"));
vi.mock(import("#app/communication/requests/BindRequests"));
vi.mock(import("#app/communication/requests/CameraRequests"));
vi.mock(import("#app/communication/requests/DeviceRequests"));

const sent = () => vi.mocked(addDevice).mock.lastCall?.[0] as Fields | undefined;
const add = () => press("添加");

const PARAMS = { sn: "", gatewayDeviceKey: "", isReplace: false, roomId: "", roomName: "" };
const EZVIZ = `http://qr.${EZVIZ_MARK}example\rC1\rABCDEF\rCS-C6HN-1C2WFR`;
const LECHANGE = "{SN:7A,DT:TP7,RC:SAFE}";

function openForm(Page: typeof AddCamera, scanResult: string, more: Fields = {}) {
  const page = open(Page as never, { ...PARAMS, scanResult, ...more });
  type("名称：", "Yard");
  return page;
}

beforeEach(() => {
  vi.resetAllMocks();
  logInToEmptyHome();
  Object.assign(AppData, { houseId: 7, wechat: "13800000001", userName: "somebody" });
});

test("adds an online EZVIZ camera with the key of its video", () => {
  AppData.roomMap.set("2", { roomId: 2, roomName: "attic" });
  const { top } = openForm(AddEzvizCamera, EZVIZ);
  add();
  answer(ezviz.checkDeviceBindOrNot, { isOnline: true });
  // The back key closes the dialog without selecting an answer.
  act(() => void pressBackKey());
  expect([sent(), top().name, screen.queryByText("不需要")]).toEqual([undefined, "page", null]);
  add();
  answer(ezviz.checkDeviceBindOrNot, { isOnline: true });
  press("不需要");
  expect(sent()).toStrictEqual({
    ...{ roomId: 2, firm: null, alias: "Yard", channel: "wifi", houseId: 7, aid: "", password: "", flag: null },
    ...{ deviceKey: "EscrowEzvizC1", sn: "EscrowEzvizC1", gatewayDeviceKey: "ezviz" },
    ...{ icon: "SpearCamera_C6HN", code: "ABCDEF" },
  });
  answer(addDevice, "taken");
  expect([toasts, top().name]).toEqual([["taken"], "page"]);
  add();
  answer(ezviz.checkDeviceBindOrNot);
  expect(top()).toMatchObject({
    component: "EzvizConfigNetPage",
    params: { deviceId: "C1", secure: "ABCDEF", cameraType: "CS-C6HN-1C2WFR" },
  });
});

test.each([
  {
    ...{ vendor: "EZVIZ", Page: AddEzvizCamera, scanResult: EZVIZ, deviceKey: "EscrowEzvizC1" },
    answerChecks() {
      answer(ezviz.checkDeviceBindOrNot, { isOnline: true });
      press("不需要");
    },
  },
  {
    ...{ vendor: "LeChange", Page: AddCamera, scanResult: LECHANGE, deviceKey: "KRVLeChange7A" },
    answerChecks() {
      answer(leChange.checkDeviceBindOrNot);
      answer(leChange.checkDeviceOnline);
      answer(leChange.checkoutCameraIsInit, 0);
    },
  },
])("a retry succeeds if a camera of $vendor was added, but the reply was lost", (camera) => {
  openForm(camera.Page, camera.scanResult);
  if (camera.Page === AddCamera) answer(getIsRegisterAccount);
  add();
  camera.answerChecks();
  const first = sent();
  answer(addDevice, "网络请求失败");
  AppData.deviceMap.set(camera.deviceKey, { deviceKey: camera.deviceKey });
  add();
  const calls = [ezviz.checkDeviceBindOrNot, leChange.checkDeviceBindOrNot, addDevice].map(
    (request) => vi.mocked(request).mock.calls.length,
  );
  expect(calls).toEqual(camera.Page === AddCamera ? [0, 1, 2] : [1, 0, 2]);
  expect(sent()).toEqual(first);
});

test.each<[who: string, status: Fields | string, text: string]>([
  ["another system", { result: 1, wechat: "13900004321" }, "已经被其他系统绑定"],
  ["the user's phone number", { result: 0, wechat: "13800000001" }, "已经被当前账号绑定"],
  [
    "another user's phone number",
    { result: 0, wechat: "13900004321", username: "somebody" },
    "已经被139****321账号绑定",
  ],
  ["the user's name", { result: 0, username: "somebody" }, "已经被当前账号绑定"],
  ["another user's name", { result: 0, username: "abcdefg" }, "已经被abc****efg账号绑定"],
  ["an unknown account", "no network", "no network"],
])("doesn't add a camera that is bound to %s", (_, status, text) => {
  openForm(AddEzvizCamera, EZVIZ);
  add();
  answer(ezviz.checkDeviceBindOrNot, { isBound: true });
  expect(vi.mocked(getDeviceBindStatus).mock.lastCall![0]).toBe("EscrowEzvizC1");
  answer(getDeviceBindStatus, status);
  expect([toasts, sent(), screen.queryByRole("status")]).toEqual([[text], undefined, null]);
});

test("the type of an unknown model must be selected, and no request is sent before the form is valid", () => {
  openForm(AddEzvizCamera, `${EZVIZ_MARK}\rC1\r\rNEW`);
  expect([isTextShown("DK："), isTextShown("EscrowEzvizC1"), isTextShown("没有房间")]).toEqual([true, true, true]);
  add();
  press(/^摄像头类型/);
  press("球型摄像头 TP7");
  type("名称：", "一二三四五六七八九十一二三四");
  add();
  expect(toasts).toEqual(["请选择一种摄像头类型", "名称过长"]);
  expect(ezviz.checkDeviceBindOrNot).not.toHaveBeenCalled();
  type("名称：", "一二三四五六七八九十一二三");
  add();
  answer(ezviz.checkDeviceBindOrNot, { isOnline: true });
  press("不需要");
  expect(sent()).toMatchObject({ roomId: null, icon: "SphericalCamera_TP7" });
  expect(sent()).not.toHaveProperty("code");
});

const WIFI = { ssid: "Lake", password: "" };
const toLastStep = () => {
  const pages = document.querySelector(".pages") as HTMLElement;
  for (const _ of [1, 2]) fireEvent.keyDown(pages, { key: "ArrowRight" });
};

test.each([
  ["listed", "CS-C5S-H265", true],
  ["unknown", "NEW", false],
])("pairs a camera of a model that is %s after all steps are done", (_, cameraType, hasPictures) => {
  const configwifiSuccess = vi.fn();
  const { top } = open(EzvizConfigNetPage, { deviceId: "C1", secure: "K", cameraType, configwifiSuccess });
  type("WIFI名称", WIFI.ssid);
  press("连接");
  const pair = () => press("已完成上述操作，配置WiFi");
  const sure = () => {
    if (hasPictures) return;
    pair();
    press("取消");
  };
  if (hasPictures) {
    expect(isTextShown("已完成上述操作，配置WiFi")).toBe(false);
    toLastStep();
  }
  sure();
  expect(ezviz.cameraOnWireless).not.toHaveBeenCalled();
  pair();
  expect(vi.mocked(ezviz.cameraOnWireless).mock.lastCall!.slice(0, 5)).toEqual(["Lake", "", "C1", "K", cameraType]);
  answer(ezviz.cameraOnWireless, "too far");
  expect([toasts, top().name]).toEqual([["too far"], "page"]);
  sure();
  expect(ezviz.cameraOnWireless).toHaveBeenCalledTimes(1);
  pair();
  configwifiSuccess.mockImplementation(() => expect(top().name).toBe("below"));
  answer(ezviz.cameraOnWireless);
  expect(configwifiSuccess).toHaveBeenCalledTimes(1);
});

/** State of the camera's password, the page that opens with its callback, and the code that is stored. */
test.each<[state: number, component: string | undefined, callback: string, code: string | undefined]>([
  [0, undefined, "", "SAFE"],
  [1, "CameraInitPage", "cameraInitSuccess", "new12345"],
  [2, "CamePasswordCheckPage", "passwordRightAction", "new12345"],
  [3, undefined, "", undefined],
])("a LeChange camera with the password state %i opens: %s", (state, component, callback, code) => {
  const { top, stack } = openForm(AddCamera, LECHANGE);
  answer(getIsRegisterAccount);
  add();
  answer(leChange.checkDeviceBindOrNot);
  answer(leChange.checkDeviceOnline);
  answer(leChange.checkoutCameraIsInit, state);
  if (component) {
    expect(top()).toMatchObject({ component, params: { deviceId: "7A" } });
    const { params } = top();
    act(() => stack.pop());
    act(() => params![callback]("new12345"));
  }
  expect(sent()?.["code"]).toBe(code);
  if (code) expect(sent()).toMatchObject({ deviceKey: "KRVLeChange7A", gatewayDeviceKey: "wifi" });
  else expect(toasts).toEqual(["添加失败"]);
});

test("creates a missing account at the vendor by phone number", () => {
  const { top } = openForm(AddCamera, LECHANGE);
  answer(getIsRegisterAccount, "no network");
  expect(screen.queryByRole("alertdialog")).toBeNull();
  add();
  answer(getIsRegisterAccount, getErrorMessage(6501));
  press("确定");
  const { component, params } = top();
  expect(component).toBe("BindCellphoneNumber");
  params!["getCameraSubmit"]("13900004321", "1234");
  answer(checkoutVerificationCode);
  expect([toasts, top().name]).toEqual([["绑定成功"], "page"]);
  add();
  expect(leChange.checkDeviceBindOrNot).toHaveBeenCalledTimes(1);
});

test("doesn't send the Wi-Fi settings again to a LeChange camera that has them", () => {
  const configwifiSuccess = vi.fn();
  open(LeChangeConfigWifiPage, { deviceId: "7A", secure: "SAFE", cameraType: "TP7", configwifiSuccess });
  type("WIFI名称", WIFI.ssid);
  press("连接");
  toLastStep();
  press("已完成上述操作，配置WiFi");
  expect(vi.mocked(leChange.cameraOnWireless).mock.lastCall![1]).toEqual({ ...WIFI, secure: "SAFE" });
  answer(leChange.cameraOnWireless);
  answer(leChange.checkoutCameraIsInit, "slow");
  press("WiFi配置已成功，点击重新");
  answer(leChange.checkoutCameraIsInit, 0);
  answer(leChange.cameraOnWired);
  expect(toasts).toEqual(["slow"]);
  expect(leChange.cameraOnWireless).toHaveBeenCalledTimes(1);
  expect(configwifiSuccess.mock.calls).toEqual([["SAFE"]]);
});

test.each([
  ["abcdefgh", "密码格式错误，必须为字母数字组合"],
  ["12345678", "密码格式错误，必须为字母数字组合"],
  ["abcd 1234", "密码格式错误，必须为字母数字组合"],
  ["密码abcd1234", "密码格式错误，必须为字母数字组合"],
  ["abcd1234", undefined],
  ["!@#$1234", undefined],
  ["abc1234", "short"],
  [`a1${"b".repeat(31)}`, "long"],
])("the error for a camera's first password '%s' is: %s", (password, fault) => {
  const cameraInitSuccess = vi.fn();
  const { top } = open(CameraInitPage, { deviceId: "7A", cameraInitSuccess });
  const button = screen.getByRole<HTMLButtonElement>("button", { name: "初始化设备" });
  type("新密码： ".trim(), password);
  expect(button.disabled).toBe(true);
  type("确认密码：", password);
  fireEvent.click(button);
  if (fault) {
    expect(toasts).toEqual(button.disabled ? [] : [fault]);
    expect(leChange.initDevice).not.toHaveBeenCalled();
    return;
  }
  answer(leChange.initDevice);
  expect([cameraInitSuccess.mock.calls, top().name]).toEqual([[[password]], "below"]);
});

test("a wrong camera password can be corrected", () => {
  const passwordRightAction = vi.fn();
  open(CamePasswordCheckPage, { deviceId: "7A", passwordRightAction });
  type("请输入设备密码", "abcd1234");
  press("下一步");
  answer(leChange.checkCameraPassword, "密码错误");
  type("请输入设备密码", "abcd12345");
  press("下一步");
  answer(leChange.checkCameraPassword);
  expect([toasts, passwordRightAction.mock.calls]).toEqual([["密码错误"], [["abcd12345"]]]);
});

test.each([
  ["OPEN", true],
  ["WPA", false],
])("a camera can join a network of the type %s without a password: %s", (auth, joins) => {
  const wifiData = { ssid: "Lake", bssid: "b", auth, linkStatus: 0 };
  open(LechangeConnectWifiPages, { deviceId: "7A", wifiData });
  press("连接");
  expect(vi.mocked(leChange.controlDeviceWifi).mock.calls).toHaveLength(joins ? 1 : 0);
  expect(toasts).toEqual(joins ? [] : ["请输入WiFi密码"]);
});

test("a camera can't replace another device", () => {
  const replaced = vi.fn();
  addListener("replace", replaced);
  openForm(AddEzvizCamera, EZVIZ, { isReplace: true, sn: "317110200019" });
  add();
  expect([toasts, replaced.mock.calls]).toEqual([["选择相同类型设备替换"], []]);
});
