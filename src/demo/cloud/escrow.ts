import { cameraState, filmOf, modelOf, NEWEST_FIRMWARE } from "../cameras/cameraState";
import { type Vendor, vendorOfType, vendors } from "../cameras/models";
import { cameraImageUrl } from "../cameras/pictures";
import { localTime } from "../clock/localTime";
import { newCameraLabels } from "../house/cameraLabels";
import { checkCode } from "./account";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { findDevice } from "./find";
import { idIn } from "./requestBody";
import { BAD_REQUEST, NO_CAMERA_ACCOUNT } from "./resultCodes";

const APP_KEY = "demo-app";

function vendorIn(typecode: unknown): Vendor {
  const vendor = vendorOfType(typecode);
  if (!vendor) throw new RequestRejection(BAD_REQUEST);
  return vendor;
}

function hasAccount({ account, headers }: CloudCall): unknown {
  vendorIn(headers["typecode"]);
  if (!account!.hasCameras) throw new RequestRejection(NO_CAMERA_ACCOUNT);
  return {};
}

function register({ accounts, body }: CloudCall): unknown {
  vendorIn(body["typecode"]);
  accounts.sendCode(idIn(body, "accountName"));
  return {};
}

function authenticate({ accounts, account, body }: CloudCall): unknown {
  const name = idIn(body, "accountName");
  checkCode(accounts, name, body["smsCode"]);
  accounts.spendCode(name);
  account!.hasCameras = true;
  return {};
}

function token({ accounts, account, body }: CloudCall): unknown {
  const vendor = vendorIn(body["typecode"]);
  return { ...(vendor === "ezviz" && { appKey: APP_KEY }), token: accounts.issue(account!, vendor) };
}

function info({ home, body }: CloudCall): unknown {
  const vendor = vendorIn(body["typecode"]);
  const camera = findDevice(home.house, idIn(body, "deviceKey"));
  const { version, isEncrypted } = cameraState(camera);
  const { offline, deviceKey } = camera.record;
  return {
    ...modelOf(camera),
    deviceSerial: deviceKey.slice(vendors[vendor].typecode.length),
    channels: [{ channelId: 0, channelPicUrl: cameraImageUrl(filmOf(camera), localTime(home.now())) }],
    ...{
      version,
      canBeUpgrade: vendor === "lechange" && version !== NEWEST_FIRMWARE,
      status: offline ? "offline" : "online",
    },
    ...(vendor === "ezviz" && { isEncrypt: Number(isEncrypted) }),
  };
}

/** Finds the owner of a device. `result` is 0 if it belongs to an account of this cloud. */
function ownerOf({ home, account, body }: CloudCall): unknown {
  const key = idIn(body, "deviceKey");
  if (home.house.devices.has(key)) return { result: 0, wechat: account!.phone };
  const owner = newCameraLabels.get(key)?.owner;
  return owner ? { result: 0, wechat: owner } : { result: 1 };
}

const ESCROW = "/authsec/user/escrow";

/** The user's accounts with the camera vendors. */
export const escrowRequests: CloudRequest[] = [
  { name: "CAMERA_ISHASACCOUNT", method: "GET", path: `${ESCROW}/hasAccount`, handle: hasAccount },
  { name: "CAMERA_ACCOUNTREGISTER", method: "POST", path: `${ESCROW}/accountRegister`, handle: register },
  { name: "CAMERA_ACCOUNTAUTHENTICATE", method: "POST", path: `${ESCROW}/accountAuthenticate`, handle: authenticate },
  { name: "CAMERA_GETTOKEN", method: "PUT", path: `${ESCROW}/getToken`, handle: token },
  { name: "CAMERA_GETSINGLE_DEVICE_INFO", method: "PUT", path: `${ESCROW}/bindDeviceInfo`, handle: info },
  { name: "GET_DEVICE_BIND_STATUS", method: "POST", path: "/authsec/user/device/account", handle: ownerOf },
];
