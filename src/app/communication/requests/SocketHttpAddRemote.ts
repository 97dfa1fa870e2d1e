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

/** Identifies a remote in the cloud. `deviceKey` is the IR blaster that sends its codes. */
export interface RemoteId {
  deviceKey: string;
  id: Id;
  /** Missing in older remotes of sockets. */
  idType?: 2;
}

/** A button, for an air conditioner or water heater with the target state. */
export interface RemoteKeyPress {
  keyCode: number;
  acStatus?: Fields;
  /** 1 if the swing changes. */
  changeWindDir?: 0 | 1;
  categoryId?: string;
}

export type RemoteKeyRequest = RemoteId & RemoteKeyPress;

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

/** Sends a button of a code set to try it. `id` is that of the code set, not of a remote. */
export const infraredMatch = endpoint("POST", INFRARED_MATCH, loginHeaders, (body: RemoteKeyRequest) => ({
  id: body.id,
  body,
}));

const pressed = recordWith({ code: stringOrNumber });
/** `code` is only set for learned buttons: 0, or 1 if the remote hasn't learned the button. */
export type PressReply = ReturnType<typeof pressed>;

/** Sends a button of a remote's code set. */
export const deviceMatchControl = endpoint(
  "POST",
  DEVICE_MATCH_CONTROL,
  loginHeaders,
  (body: RemoteKeyRequest) => ({ id: body.id, body }),
  pressed,
);

/** Sends a learned button. */
export const deviceLearnControl = endpoint(
  "POST",
  DEVICE_LEARN_CONTROL,
  loginHeaders,
  (body: RemoteKeyRequest) => ({ body }),
  pressed,
);

/** Makes a remote learn a button. The long timeout lets the user find the old remote, and its button. */
export const deviceLearn = endpoint("POST", DEVICE_LEARN, loginHeaders, (body: RemoteKeyRequest) => ({
  body,
  timeout: 90_000,
}));

const remoteKeys = listWith({
  keyCode: stringOrNumber,
  /** 1 if the button was learned. */
  state: stringOrNumber,
  /** The state that the button sets, as JSON. */
  acStatus: stringOrNumber,
});
export type StoredRemoteKey = ReturnType<typeof remoteKeys>[number];

/** Lists the buttons of a remote. */
export const checkDeviceButtonInfo = endpoint(
  "GET",
  DEVICE_BUTTON_INFO,
  loginHeaders,
  (remote: RemoteId) => ({ id: remote.id, headers: { ...remote }, list: true }),
  remoteKeys,
);

const socketRemote = { id: requiredId, name: asString, status: maybeText, type: asString };
const socketRemotes = listWith(socketRemote);
/** A remote in the format of sockets, from before remotes were virtual devices. */
export type SocketRemote = ReturnType<typeof socketRemotes>[number];

/** Lists the remotes of a socket. */
export const getSocketDeviceInfo = endpoint(
  "GET",
  DEVICE_MATCH_CONTROL,
  loginHeaders,
  (deviceKey: string) => ({ headers: { deviceKey }, list: true }),
  socketRemotes,
);

/** Adds a remote to a socket, and returns it. */
export const addRemote = endpoint("POST", ADD_REMOTE, loginHeaders, asBody, recordWith(socketRemote));
