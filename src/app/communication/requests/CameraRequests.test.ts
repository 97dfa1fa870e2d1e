import { beforeEach, expect, test, vi } from "vitest";
import { AppData } from "#app/model/AppData";
import { endSession, session } from "#app/model/session";
import { hostSettings } from "#app/platform/hostSettings";
import { sent } from "#app/testing/httpFake";
import { cameraOf, getLiveUrl, getRecordings } from "../cameras/Camera";
import { getActionTestState, setEzvizSDKApiInfo } from "../cameras/EzvizModule";
import { getBreathingLightStatus, setLCOpenSDKApiInfo } from "../cameras/LeChange";
import { ezvizCameraMirror, ezvizCameraStatus, getCameraInfo } from "./CameraRequests";

vi.mock(import("#app/base/debug"), () => ({ debug: vi.fn() }));
vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));

const ok = vi.fn();
const fail = vi.fn();
const LECHANGE = "KRVLeChange";
const EZVIZ = "EscrowEzviz";
const answered = { resultcode: "0" };

beforeEach(() => {
  vi.clearAllMocks();
  Object.assign(AppData, { token: "login", userId: 7, houseId: undefined });
  hostSettings.cameraMakers = { lechange: "https://lechange", ezviz: "https://ezviz", ezvizOpen: "https://open" };
  setLCOpenSDKApiInfo(undefined, "443", "old", vi.fn(), vi.fn());
  setEzvizSDKApiInfo("", "old");
  session.ezviztoken = "old";
  sent.length = 0;
});

/** Returns the tokens and account data with which the vendors are called now. */
function tokens() {
  sent.length = 0;
  getBreathingLightStatus("S", vi.fn(), vi.fn());
  getActionTestState("S", vi.fn(), vi.fn());
  return sent.map(({ headers, body = "" }) => [headers["token"], JSON.parse(body)]);
}

const toEzviz = [
  ["old", { deviceId: "S" }],
  ["new", { appKey: "A", deviceId: "S" }],
];
const toLeChange = [
  ["new", { host: "h", port: "8443", deviceId: "S" }],
  ["old", { appKey: "", deviceId: "S" }],
];

test.each([
  ["an EZVIZ model, regardless of the type code", LECHANGE, { model: "CS-C5S-H265" }, EZVIZ, toEzviz],
  ["a LeChange model, regardless of the type code", EZVIZ, { model: "TP7" }, LECHANGE, toLeChange],
  ["an unknown model of EZVIZ", EZVIZ, { model: "CS-X" }, EZVIZ, toEzviz],
  ["an unknown model of LeChange", LECHANGE, {}, LECHANGE, toLeChange],
  ["a LeChange camera, if the cloud doesn't reply", LECHANGE, undefined, LECHANGE, toLeChange],
  ["an EZVIZ camera, if the cloud doesn't reply", EZVIZ, undefined, EZVIZ, toEzviz],
])("passes the new token to the right vendor for %s", (_, typecode, info, asked, expected) => {
  getCameraInfo(typecode, `${typecode}S`, ok, fail);
  if (info) sent[0]?.answer(answered, info);
  else sent[0]?.break();
  expect(ok).not.toHaveBeenCalled();
  expect(fail).toHaveBeenCalledTimes(info ? 0 : 1);

  expect(JSON.parse(sent[1]?.body ?? "")).toEqual({ typecode: asked });
  sent[1]?.answer(answered, { token: "new", ...(asked === EZVIZ ? { appKey: "A" } : { host: "h:8443" }) });
  expect(ok.mock.calls).toEqual(info ? [[expect.objectContaining(info)]] : []);
  expect(fail).toHaveBeenCalledTimes(info ? 0 : 1);
  expect(tokens()).toEqual(expected);
});

test.each([
  ["the cloud doesn't reply", () => sent[1]?.break()],
  ["the token is missing", () => sent[1]?.answer(answered, { host: "h:1" })],
])("loading a camera's information fails if %s", (_, answer) => {
  getCameraInfo(LECHANGE, "KRVLeChangeS", ok, fail);
  sent[0]?.answer(answered, { model: "TP7" });
  answer();
  expect(ok).not.toHaveBeenCalled();
  expect(fail.mock.calls).toEqual([[expect.any(String)]]);
});

test("renews an expired token of EZVIZ's open API for the next attempt", () => {
  ezvizCameraMirror("S", "old&x", ok, fail);
  expect(sent[0]).toMatchObject({
    url: "https://open/api/lapp/device/ptz/mirror",
    body: "accessToken=old%26x&deviceSerial=S&channelNo=1&command=2",
  });
  sent[0]?.answer({}, { code: "10002", msg: "expired" });
  expect(fail.mock.calls).toEqual([[expect.objectContaining({ msg: "expired" })]]);
  sent[1]?.answer(answered, { appKey: "A", token: "new" });
  expect(session.ezviztoken).toBe("new");
  expect(fail).toHaveBeenCalledTimes(1);

  ezvizCameraStatus("S", "new", ok, fail);
  sent[2]?.answer({}, { code: 200, data: { diskNum: 1 } });
  expect(ok.mock.calls).toEqual([[{ diskNum: 1 }]]);
});

test.each([EZVIZ, LECHANGE])("after a rejection, renews the token once before the next call (%s)", (typecode) => {
  const camera = cameraOf(`${typecode}S`);
  getLiveUrl(camera, ok, fail);
  sent[0]?.answer({}, { ok: false, message: "expired" });
  expect(fail.mock.calls).toEqual([["expired"]]);
  getRecordings(camera, "2027-01-04", ok, fail);
  expect(sent).toHaveLength(2);
  sent[1]?.answer(answered, { token: "new" });
  expect([sent[0], sent[2]].map((call) => call?.headers["token"])).toEqual(["old", "new"]);
  const whole = { id: "1", begin: "b", end: "e", address: "rtsp" };
  sent[2]?.answer({}, { ok: true, list: [{ id: "2" }, whole, null] });
  expect(ok.mock.lastCall).toEqual([[whole]]);
  getLiveUrl(camera, ok, fail);
  expect(sent[3]?.url).toBe(`https://${camera.maker}/live`);
});

test("after a logout, ignores the vendors' replies, deletes their tokens and doesn't renew them", () => {
  ezvizCameraStatus("S", "old", ok, fail);
  getLiveUrl(cameraOf(`${LECHANGE}S`), ok, fail);
  getActionTestState("S", ok, fail);
  endSession();
  sent[0]?.answer({}, { code: "10002", msg: "expired" });
  sent[1]?.answer({}, { ok: true, address: "rtsp" });
  sent[2]?.break();
  expect([sent.length, ok.mock.calls, fail.mock.calls]).toEqual([3, [], []]);
  expect([session.ezviztoken, ...tokens()]).toEqual(["", ["", { deviceId: "S" }], ["", { appKey: "", deviceId: "S" }]]);
});

test.each([
  ["there is no reply", () => sent[0]?.break()],
  ["the reply isn't JSON", () => sent[0]?.answer({}, "<html>")],
  ["the vendor rejects it", () => sent[0]?.answer({}, { code: "20007", msg: "offline" })],
])("a call to EZVIZ's open API fails if %s", (_, answer) => {
  ezvizCameraStatus("S", "t", ok, fail);
  answer();
  expect(ok).not.toHaveBeenCalled();
  expect(fail.mock.calls).toEqual([[expect.objectContaining({ msg: expect.stringMatching(/./) })]]);
  expect(sent).toHaveLength(1);
});
