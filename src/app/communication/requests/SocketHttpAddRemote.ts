import { asString } from "#app/base/asString";
import type { Fields, Id } from "#app/base/records";
import {
  ADD_REMOTE,
  DEVICE_BUTTON_INFO,
  DEVICE_LEARN,
  DEVICE_LEARN_CONTROL,
  DEVICE_MATCH_CONTROL,
  GET_BRAND_LIST,
  GET_IREXT_LIST,
  INFRARED_MATCH,
} from "../rest/AppUrl";
import { asBody, endpoint, loginHeaders } from "../rest/endpoint";
import { listWith, maybeText, recordWith, requiredId, stringOrNumber } from "../rest/replyParsers";

/** One of the remotes that the cloud holds; `deviceKey` is the device that sends its keys. */
export interface RemoteId {
  deviceKey: string;
  id: Id;
  /** Older remotes of sockets go without. */
  idType?: 2;
}

/** A key, and for an air conditioner or water heater the state that it is to take. */
export interface RemoteKeyPress {
  keyCode: number;
  acStatus?: Fields;
  /** 1 when the swing changes. */
  changeWindDir?: 0 | 1;
  categoryId?: string;
}

export type KeyPress = RemoteId & RemoteKeyPress;

const brands = listWith({ id: requiredId, name: asString });
export type Brand = ReturnType<typeof brands>[number];

/** Lists the brands of a kind of appliance. */
export const getGrandList = endpoint(
  "GET",
  GET_BRAND_LIST,
  loginHeaders,
  (categoryId: string) => ({ headers: { categoryId }, list: true }),
  brands,
);

const codeSets = listWith({ id: requiredId });
export type CodeSet = ReturnType<typeof codeSets>[number];

/** Lists the code sets of a brand. */
export const getIrextList = endpoint(
  "GET",
  GET_IREXT_LIST,
  loginHeaders,
  (categoryId: string, brandId: Id) => ({ headers: { categoryId, brandId }, list: true }),
  codeSets,
);

/** Sends a key of a code set, on trial; its `id` stands where a remote's would. */
export const infraredMatch = endpoint("POST", INFRARED_MATCH, loginHeaders, (body: KeyPress) => ({
  id: body.id,
  body,
}));

const pressed = recordWith({ code: stringOrNumber });
/** `code`, of learned keys, is 0, or 1 when the remote hasn't learned it. */
export type Pressed = ReturnType<typeof pressed>;

/** Sends a key of the code set that a remote is matched to. */
export const deviceMatchControl = endpoint(
  "POST",
  DEVICE_MATCH_CONTROL,
  loginHeaders,
  (body: KeyPress) => ({ id: body.id, body }),
  pressed,
);

/** Sends a learned key. */
export const deviceLearnControl = endpoint(
  "POST",
  DEVICE_LEARN_CONTROL,
  loginHeaders,
  (body: KeyPress) => ({ body }),
  pressed,
);

/** Has a remote learn a key: somebody has to find the old remote, and its key. */
export const deviceLearn = endpoint("POST", DEVICE_LEARN, loginHeaders, (body: KeyPress) => ({
  body,
  timeout: 90_000,
}));

const remoteKeys = listWith({
  keyCode: stringOrNumber,
  /** 1: learned. */
  state: stringOrNumber,
  /** JSON text: the state that the key stands for. */
  acStatus: stringOrNumber,
});
export type RemoteKey = ReturnType<typeof remoteKeys>[number];

/** Lists the keys of a remote. */
export const checkDeviceButtonInfo = endpoint(
  "GET",
  DEVICE_BUTTON_INFO,
  loginHeaders,
  (remote: RemoteId) => ({ id: remote.id, headers: { ...remote }, list: true }),
  remoteKeys,
);

const socketRemote = { id: requiredId, name: asString, status: maybeText, type: asString };
const socketRemotes = listWith(socketRemote);
/** A remote as sockets kept it before remotes were virtual devices. */
export type SocketRemote = ReturnType<typeof socketRemotes>[number];

/** Lists the remotes that a socket carries. */
export const getSocketDeviceInfo = endpoint(
  "GET",
  DEVICE_MATCH_CONTROL,
  loginHeaders,
  (deviceKey: string) => ({ headers: { deviceKey }, list: true }),
  socketRemotes,
);

/** Gives a socket a remote, and answers with it. */
export const addRemote = endpoint("POST", ADD_REMOTE, loginHeaders, asBody, recordWith(socketRemote));
