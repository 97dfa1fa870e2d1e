import { C5S, C6HC, C6HN, CTQ5X, TF1, TP1, TP1S, TP7 } from "#app/base/cameraModels";
import { DeviceType } from "#app/base/DeviceType";
import type { Fields, Id } from "#app/base/records";
import { session } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { setTokenRenewal } from "../cameras/Camera";
import { setEzvizSDKApiInfo } from "../cameras/EzvizModule";
import { setLCOpenSDKApiInfo } from "../cameras/LeChange";
import { postToVendor } from "../cameras/postToVendor";
import {
  CAMERA_ACCOUNTAUTHENTICATE,
  CAMERA_ACCOUNTREGISTER,
  CAMERA_GETSINGLE_DEVICE_INFO,
  CAMERA_GETTOKEN,
  CAMERA_ISHASACCOUNT,
  DELETE_ALARMINFO,
  GET_ALARM_LIST,
} from "../rest/AppUrl";
import { endpoint, loginHeaders, standardHeaders } from "../rest/endpoint";
import type { Fail, Ok } from "../rest/Fetch";
import { listWith, maybeId, maybeText, type Parser, recordWith, unparsed } from "../rest/replyParsers";
import { parseAlarmMessagePage } from "./alarmMessagePage";

const { TYPE_EZVIZ, TYPE_LECHANGE } = DeviceType;

/** Checks whether the user has an account with the vendor. */
export const getIsRegisterAccount = endpoint("GET", CAMERA_ISHASACCOUNT, standardHeaders, (typecode: string) => ({
  headers: { typecode },
}));

/** Requests a code from the vendor, which is sent to a phone number or an e-mail address. */
export const addLeChangePhoneOrEmail = endpoint(
  "POST",
  CAMERA_ACCOUNTREGISTER,
  standardHeaders,
  (accountName: string, typecode: string) => ({ body: { accountName, typecode } }),
);

/** Binds the user's account with the vendor, with the code that was sent. */
export const checkoutVerificationCode = endpoint(
  "POST",
  CAMERA_ACCOUNTAUTHENTICATE,
  standardHeaders,
  (accountName: string, smsCode: string, typecode: string) => ({ body: { accountName, smsCode, typecode } }),
);

const getToken = endpoint(
  "PUT",
  CAMERA_GETTOKEN,
  standardHeaders,
  (typecode: string) => ({ body: { typecode } }),
  recordWith({ host: unparsed, token: unparsed, appKey: unparsed }),
);

/** Requests a new token for LeChange cameras, and passes it to their module. */
export function getCameraToken(typecode: string, ok: Ok, fail: Fail): void {
  getToken(
    typecode,
    (reply) => {
      const [host, port = "443"] = String(reply.host ?? "").split(":");
      setLCOpenSDKApiInfo(
        host,
        port,
        reply.token,
        () => ok(reply),
        () => fail(appText("失败，请重试")),
      );
    },
    fail,
  );
}

/** Requests a new token for EZVIZ cameras, and passes it to their module. */
export function getEzvizCameraToken(typecode: string, ok: Ok, fail: Fail): void {
  getToken(
    typecode,
    (reply) => {
      const token = String(reply.token ?? "");
      session.ezviztoken = token;
      setEzvizSDKApiInfo(String(reply.appKey ?? ""), token);
      ok(reply);
    },
    fail,
  );
}

/** Information about a camera from the cloud. */
export interface CameraInfo {
  model?: string;
  deviceSerial?: string;
  deviceModel?: string;
  /** `channelPicUrl` of the first channel is the camera's last image. */
  channels?: { channelPicUrl?: string }[];
  /** 1 if the camera's video is encrypted. */
  isEncrypt?: Id;
  /** Contains "BreathingLight" and "AudioTalk" if the camera supports them. */
  ability?: string;
  version?: Id;
  canBeUpgrade?: boolean;
}

const cameraInfo: Parser<CameraInfo> = recordWith({
  model: maybeText,
  deviceSerial: maybeText,
  deviceModel: maybeText,
  channels: listWith({ channelPicUrl: maybeText }),
  isEncrypt: maybeId,
  ability: maybeText,
  version: maybeId,
  canBeUpgrade: Boolean,
});

const MODEL_VENDORS: ReadonlyMap<unknown, string> = new Map([
  ...[TP1, TP1S, TP7, TF1].map((model) => [model, TYPE_LECHANGE] as const),
  ...[C6HN, C6HC, C5S, CTQ5X].map((model) => [model, TYPE_EZVIZ] as const),
]);

const ignore = () => {};

const renewVendorToken = (typecode: string, ok: Ok, fail: Fail) =>
  (typecode === TYPE_EZVIZ ? getEzvizCameraToken : getCameraToken)(typecode, ok, fail);

// If the token can't be renewed, calls the vendor with the old one: the reply contains the reason to show.
setTokenRenewal((vendor, then) => renewVendorToken(vendor === "ezviz" ? TYPE_EZVIZ : TYPE_LECHANGE, then, then));

const readInfo = endpoint(
  "PUT",
  CAMERA_GETSINGLE_DEVICE_INFO,
  standardHeaders,
  (typecode: string, deviceKey: string) => ({ body: { typecode, deviceKey } }),
  cameraInfo,
);

/** Loads information about a camera. Its vendor's module has a new token before `ok` is called. */
export function getCameraInfo(typecode: string, deviceKey: string, ok: (info: CameraInfo) => void, fail: Fail): void {
  readInfo(
    typecode,
    deviceKey,
    (info) => renewVendorToken(MODEL_VENDORS.get(info.model) ?? typecode, () => ok(info), fail),
    (text) => {
      renewVendorToken(typecode, ignore, ignore);
      fail(text);
    },
  );
}

/** A reply of EZVIZ's open API. After a rejection, `msg` is the reason to show. */
interface OpenReply {
  code: string;
  msg: string;
  data?: Fields;
}

const TOKEN_EXPIRED = "10002";

/** Calls EZVIZ's open API. The token is in the body, because servers on the way log URLs. */
function postOpen(
  path: string,
  form: Record<string, string>,
  ok: (reply: OpenReply) => void,
  fail: (reply: OpenReply) => void,
) {
  postToVendor(
    "ezvizOpen",
    `api/lapp/device/${path}`,
    {
      headers: { "content-type": "application/x-www-form-urlencoded; charset=UTF-8" },
      body: new URLSearchParams(form).toString(),
    },
    (fields) => {
      const reply = { ...fields, code: String(fields["code"]), msg: String(fields["msg"] ?? "") };
      if (reply.code === "200") return ok(reply);
      fail({ ...reply, msg: reply.msg || appText("失败，请重试") });
      // For the next attempt.
      if (reply.code === TOKEN_EXPIRED) getEzvizCameraToken(TYPE_EZVIZ, ignore, ignore);
    },
    (msg) => fail({ code: "", msg }),
  );
}

/** Flips the video of an EZVIZ camera. */
export const ezvizCameraMirror = (
  deviceSerial: string,
  accessToken: string,
  ok: () => void,
  fail: (reply: OpenReply) => void,
): void => postOpen("ptz/mirror", { accessToken, deviceSerial, channelNo: "1", command: "2" }, () => ok(), fail);

/** Returns the state of an EZVIZ camera. `diskNum` and `diskState` describe its memory card. */
export const ezvizCameraStatus = (
  deviceSerial: string,
  accessToken: string,
  ok: (data: Fields) => void,
  fail: (reply: OpenReply) => void,
): void => postOpen("status/get", { accessToken, deviceSerial, channel: "1" }, ({ data }) => ok(data ?? {}), fail);

/** Loads a page of a camera's alarm messages. The first page is 1. */
export const getEzvizAlarmList = endpoint(
  "PUT",
  GET_ALARM_LIST,
  standardHeaders,
  (pageNum: number, pageSize: number, deviceKey: string) => ({ headers: { pageNum, pageSize, deviceKey }, body: {} }),
  parseAlarmMessagePage,
);

/** Deletes a camera's alarm messages. Without `deviceKey`, the same path deletes all messages of the home. */
export const deleteEzvizAlarmList = endpoint("DELETE", DELETE_ALARMINFO, loginHeaders, (deviceKey: string) => ({
  headers: { deviceKey },
}));
