import { isRecord } from "#app/base/parseJson";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { VdeviceType } from "#app/base/VdeviceType";
import {
  REMOTE_CATEGORY_AIR,
  REMOTE_CATEGORY_WATER,
  REMOTE_TYPE_LEARN,
  REMOTE_TYPE_MATCH,
} from "#app/catalogue/SocketRemoteData";
import type { Device } from "../devices/Device";
import type { Home } from "../home/Home";
import { inLanguage } from "../language/inLanguage";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { brandsOf, isCodeSetId } from "./codeLibrary";
import { findDevice, findVdevice } from "./find";
import { learnedKeys, matchesKey, saveLearnedKeys } from "./learnedKeys";
import { idIn, isOneOf, nameIn } from "./requestBody";
import { BAD_REQUEST, CONTROL_FAILED, LEARNING_FAILED, NO_SUCH_DEVICE } from "./resultCodes";
import { addVdevice, newVdevice } from "./vdevice";

/** Initial states of the appliances whose remotes send the complete state with every key. */
const INITIAL_STATES: Record<string, Fields> = {
  [VdeviceType.V_TYPE_HEATER_INFRARED]: { acPower: 1, acTemp: 60 },
  [VdeviceType.V_TYPE_AIR_INFRARED]: { acPower: 1, acMode: 0, acTemp: 4, acWindSpeed: 1, acWindDir: 0 },
};

/** Stores the state that an appliance has after this key. */
function noteState(master: Device, remote: VdeviceRecord, { keyCode, acStatus }: Fields): void {
  const start = INITIAL_STATES[String(remote.type)];
  if (!start) return;
  const previous = master.memory[String(remote.vdeviceId)];
  const changes = isRecord(acStatus) ? acStatus : { acPower: Number(keyCode) };
  master.memory[String(remote.vdeviceId)] = { ...start, ...previous, ...changes };
}

/** Sends a learned key or a key of the remote's code set. Returns false if the key wasn't learned. */
export function sendKey(
  { appliances }: Home,
  master: Device,
  remote: VdeviceRecord,
  press: Fields,
  isTaught = sameId(remote.type, VdeviceType.V_TYPE_CUSTOM_INFRARED),
): boolean {
  const { keyCode, acStatus } = press;
  const { remoteIndexId }: Fields = remote;
  const signal = isTaught
    ? learnedKeys(master, remote).find(matchesKey(press))?.signal
    : { set: Number(remoteIndexId), key: Number(keyCode), ...(isRecord(acStatus) && { status: acStatus }) };
  if (!signal) return false;
  appliances.receive(signal);
  noteState(master, remote, press);
  return true;
}

/** Rejects the request if the master can't send or receive. */
function checkReach(home: Home, master: Device): void {
  const { silent, errorCode } = home.faultsOf(master.record.deviceKey);
  if (!home.isReachable(master) || silent || errorCode) throw new RequestRejection(CONTROL_FAILED);
}

/** Finds the remote of the key in the request. */
function findRemote({ home, body }: CloudCall) {
  const { master, vdevice: remote } = findVdevice(home.house, idIn(body, "id"), CONTROL_FAILED);
  checkReach(home, master);
  idIn(body, "keyCode");
  if (body["acStatus"] !== undefined && !isRecord(body["acStatus"])) throw new RequestRejection(BAD_REQUEST);
  return { master, remote };
}

function press(call: CloudCall): unknown {
  const { master, remote } = findRemote(call);
  if (!sendKey(call.home, master, remote, call.body)) throw new RequestRejection(CONTROL_FAILED);
  return {};
}

function pressLearned(call: CloudCall): unknown {
  const { master, remote } = findRemote(call);
  return { code: sendKey(call.home, master, remote, call.body, true) ? "0" : "1" };
}

/** Tries a key of a code set that no remote uses yet. */
function match({ home, body }: CloudCall): unknown {
  const { acStatus: status } = body;
  const [set, key] = [Number(idIn(body, "id")), Number(idIn(body, "keyCode"))];
  if (!isCodeSetId(set) || (status !== undefined && !isRecord(status))) throw new RequestRejection(BAD_REQUEST);
  checkReach(home, findDevice(home.house, idIn(body, "deviceKey")));
  home.appliances.receive({ set, key, ...(status && { status }) });
  return {};
}

/** How long the user may take to press a key of the old remote (ms). */
const LEARNING_TIMEOUT_MS = 30_000;

/** Replies once a key of an old remote was pressed. */
function study(call: CloudCall): Promise<unknown> {
  const { master, remote } = findRemote(call);
  const { home, body } = call;
  const { keyCode, acStatus } = body;
  return new Promise((done, fail) => {
    home.appliances.learn(home, LEARNING_TIMEOUT_MS, (_, signal) => {
      if (!signal) return fail(new RequestRejection(LEARNING_FAILED));
      const others = learnedKeys(master, remote).filter((key) => !matchesKey(body)(key));
      saveLearnedKeys(master, remote.vdeviceId, [...others, { keyCode: String(keyCode), acStatus, signal }]);
      done({});
    });
  });
}

function listOfKeys({ home, id }: CloudCall): unknown {
  const { master, vdevice: remote } = findVdevice(home.house, id);
  return learnedKeys(master, remote).map(({ keyCode, acStatus }) => ({
    keyCode: Number(keyCode),
    state: 1,
    ...(acStatus && { acStatus: JSON.stringify(acStatus) }),
  }));
}

/** Succeeds even if the key wasn't learned, because a key can be deleted before it has learned anything. */
function forgetKey({ home, body }: CloudCall): unknown {
  const keyCode = idIn(body, "keyCode");
  const { master, vdevice: remote } = findVdevice(home.house, idIn(body, "id"));
  if (master.record.deviceKey !== idIn(body, "deviceKey")) throw new RequestRejection(NO_SUCH_DEVICE);
  const others = learnedKeys(master, remote).filter((key) => key.keyCode !== keyCode);
  saveLearnedKeys(master, remote.vdeviceId, others);
  return {};
}

/** State of an appliance as last set by its remote. */
const statusOf = ({ memory }: Device, { vdeviceId }: VdeviceRecord): string | undefined =>
  memory[String(vdeviceId)] && JSON.stringify(memory[String(vdeviceId)]);

function info({ home, body }: CloudCall): unknown {
  const { master, vdevice: remote } = findVdevice(home.house, idIn(body, "virtualDeviceId"));
  return { ...remote, status: statusOf(master, remote) ?? "" };
}

/** A remote in the format of the older socket pages. */
const ofSocket = (socket: Device, remote: VdeviceRecord) => ({
  id: remote.id,
  name: remote.alias,
  category: sameId(remote.type, VdeviceType.V_TYPE_HEATER_INFRARED) ? REMOTE_CATEGORY_WATER : REMOTE_CATEGORY_AIR,
  type: String(remote.controlType ?? ""),
  status: statusOf(socket, remote) ?? null,
});

/** The remotes of a socket, for the socket's page. */
function listOfSocket({ home, headers }: CloudCall): unknown {
  const socket = findDevice(home.house, headers["devicekey"] ?? "");
  return (socket.record.vdeviceList ?? []).map((remote) => ofSocket(socket, remote));
}

function addToSocket({ home, body }: CloudCall): unknown {
  const socket = findDevice(home.house, idIn(body, "deviceKey"));
  const { category, type: controlType, remoteIndexId } = body;
  if (!isOneOf(REMOTE_TYPE_MATCH, REMOTE_TYPE_LEARN)(controlType)) throw new RequestRejection(BAD_REQUEST);
  const { V_TYPE_HEATER_INFRARED, V_TYPE_AIR_INFRARED } = VdeviceType;
  const remote = newVdevice(home, socket.record.deviceKey, {
    alias: nameIn(body, "name"),
    channel: 1,
    type: Number(sameId(category, REMOTE_CATEGORY_WATER) ? V_TYPE_HEATER_INFRARED : V_TYPE_AIR_INFRARED),
    controlType: Number(controlType),
    category,
    ...(remoteIndexId && { remoteIndexId }),
  });
  addVdevice(home, socket, remote);
  return ofSocket(socket, remote);
}

export const remoteRequests: CloudRequest[] = [
  {
    name: "DEVICE_MATCH_CONTROL",
    method: "POST",
    path: "/authsec/user/infrared/control/",
    handle: press,
  },
  { name: "DEVICE_MATCH_CONTROL", method: "GET", path: "/authsec/user/infrared/control/", handle: listOfSocket },
  {
    name: "DEVICE_LEARN_CONTROL",
    method: "POST",
    path: "/authsec/user/infrared/cmd/control",
    handle: pressLearned,
  },
  {
    name: "DELETE_KEYCODE_VIRTUAL_INFRARED",
    method: "POST",
    path: "/authsec/user/infrared/cmd/delete",
    handle: forgetKey,
  },
  { name: "DEVICE_BUTTON_INFO", method: "GET", path: "/authsec/user/infrared/control/cmd/", handle: listOfKeys },
  { name: "DEVICE_LEARN", method: "POST", path: "/authsec/user/infrared/study", handle: study },
  { name: "INFRARED_MATCH", method: "POST", path: "/authsec/user/infrared/match/", handle: match },
  {
    name: "GET_BRAND_LIST",
    method: "GET",
    path: "/authsec/user/infrared/brand",
    handle: ({ headers }) => brandsOf(headers["categoryid"]).map(({ id, name }) => ({ id, name: inLanguage(name) })),
  },
  {
    name: "GET_IREXT_LIST",
    method: "GET",
    path: "/authsec/user/infrared/index",
    handle({ headers }) {
      const brand = brandsOf(headers["categoryid"]).find(({ id }) => sameId(id, headers["brandid"]));
      if (!brand) throw new RequestRejection(BAD_REQUEST);
      return brand.sets.map((id) => ({ id }));
    },
  },
  { name: "ADD_REMOTE", method: "POST", path: "/authsec/user/infrared/remote", handle: addToSocket },
  { name: "GET_VIRTUAL_INFO", method: "POST", path: "/authsec/user/vdevice/select2", handle: info },
];
