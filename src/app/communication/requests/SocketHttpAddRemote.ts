import type { Fields, Id } from "#app/base/records";
import { textOf } from "#app/base/textOf";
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
import { endpoint, loginOnly, whole } from "../rest/endpoint";
import { listIn, maybeText, ownId, plain, recordIn } from "../rest/reading";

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

const brands = listIn({ id: ownId, name: textOf });
export type Brand = ReturnType<typeof brands>[number];

/** Lists the brands of a kind of appliance. */
export const getGrandList = endpoint(
  "GET",
  GET_BRAND_LIST,
  loginOnly,
  (categoryId: string) => ({ headers: { categoryId }, list: true }),
  brands,
);

const codeSets = listIn({ id: ownId });
export type CodeSet = ReturnType<typeof codeSets>[number];

/** Lists the code sets of a brand. */
export const getIrextList = endpoint(
  "GET",
  GET_IREXT_LIST,
  loginOnly,
  (categoryId: string, brandId: Id) => ({ headers: { categoryId, brandId }, list: true }),
  codeSets,
);

/** Sends a key of a code set, on trial; its `id` stands where a remote's would. */
export const infraredMatch = endpoint("POST", INFRARED_MATCH, loginOnly, (body: KeyPress) => ({ id: body.id, body }));

const pressed = recordIn({ code: plain });
/** `code`, of learned keys, is 0, or 1 when the remote hasn't learned it. */
export type Pressed = ReturnType<typeof pressed>;

/** Sends a key of the code set that a remote is matched to. */
export const deviceMatchControl = endpoint(
  "POST",
  DEVICE_MATCH_CONTROL,
  loginOnly,
  (body: KeyPress) => ({ id: body.id, body }),
  pressed,
);

/** Sends a learned key. */
export const deviceLearnControl = endpoint(
  "POST",
  DEVICE_LEARN_CONTROL,
  loginOnly,
  (body: KeyPress) => ({ body }),
  pressed,
);

/** Has a remote learn a key: somebody has to find the old remote, and its key. */
export const deviceLearn = endpoint("POST", DEVICE_LEARN, loginOnly, (body: KeyPress) => ({ body, timeout: 90_000 }));

const remoteKeys = listIn({
  keyCode: plain,
  /** 1: learned. */
  state: plain,
  /** JSON text: the state that the key stands for. */
  acStatus: plain,
});
export type RemoteKey = ReturnType<typeof remoteKeys>[number];

/** Lists the keys of a remote. */
export const checkDeviceButtonInfo = endpoint(
  "GET",
  DEVICE_BUTTON_INFO,
  loginOnly,
  (remote: RemoteId) => ({ id: remote.id, headers: { ...remote }, list: true }),
  remoteKeys,
);

const socketRemote = { id: ownId, name: textOf, status: maybeText, type: textOf };
const socketRemotes = listIn(socketRemote);
/** A remote as sockets kept it before remotes were virtual devices. */
export type SocketRemote = ReturnType<typeof socketRemotes>[number];

/** Lists the remotes that a socket carries. */
export const getSocketDeviceInfo = endpoint(
  "GET",
  DEVICE_MATCH_CONTROL,
  loginOnly,
  (deviceKey: string) => ({ headers: { deviceKey }, list: true }),
  socketRemotes,
);

/** Gives a socket a remote, and answers with it. */
export const addRemote = endpoint("POST", ADD_REMOTE, loginOnly, whole, recordIn(socketRemote));
