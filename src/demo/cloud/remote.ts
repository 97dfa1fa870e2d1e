import { isRecord } from "../../app/base/parseJson";
import type { Fields, Id, VdeviceRecord } from "../../app/base/records";
import { sameId } from "../../app/base/sameId";
import { VdeviceType } from "../../app/base/VdeviceType";
import type { Device } from "../devices/Device";
import { type CloudCall, type CloudRequest, Refusal } from "./CloudRequest";
import { findDevice, findVdevice } from "./find";
import { idIn } from "./given";
import { CONTROL_FAILED, NO_SUCH_DEVICE } from "./resultCodes";

/** The keys that a remote has learned. At first it's one: on, or on and off where the two are one. */
const learnedKeys = ({ memory }: Device, vdeviceId: Id): string[] => memory[`keys ${vdeviceId}`] ?? ["0"];

/** How appliances start whose remotes send a whole state with every key. */
const START: Record<string, Fields> = {
  [VdeviceType.V_TYPE_HEATER_INFRARED]: { acPower: 1, acTemp: 60 },
  [VdeviceType.V_TYPE_AIR_INFRARED]: { acPower: 1, acMode: 0, acTemp: 4, acWindSpeed: 1, acWindDir: 0 },
};

/** After a key was sent, the cloud remembers the state that the appliance is in. */
export function noteKey(master: Device, remote: VdeviceRecord, { keyCode, acStatus }: Fields): void {
  const start = START[String(remote.type)];
  if (!start) return;
  const known = master.memory[String(remote.vdeviceId)];
  const news = isRecord(acStatus) ? acStatus : { acPower: keyCode };
  master.memory[String(remote.vdeviceId)] = { ...start, ...known, ...news };
}

/** Has the master send a key. */
function press({ home, body }: CloudCall): void {
  const { master, vdevice: remote } = findVdevice(home.house, idIn(body, "id"), CONTROL_FAILED);
  if (!home.isReachable(master)) throw new Refusal(CONTROL_FAILED);
  noteKey(master, remote, body);
}

function pressLearned(call: CloudCall): unknown {
  const { home, body } = call;
  const id = idIn(body, "id");
  const { master } = findVdevice(home.house, id, CONTROL_FAILED);
  if (!learnedKeys(master, id).includes(idIn(body, "keyCode"))) return { code: "1" };
  press(call);
  return { code: "0" };
}

/** To forget what was never learned is no fault: a key may be deleted before it has learned anything. */
function forgetKey({ home, body }: CloudCall): unknown {
  const [id, keyCode] = [idIn(body, "id"), idIn(body, "keyCode")];
  const { master } = findVdevice(home.house, id);
  if (master.record.deviceKey !== idIn(body, "deviceKey")) throw new Refusal(NO_SUCH_DEVICE);
  master.memory[`keys ${id}`] = learnedKeys(master, id).filter((key) => key !== keyCode);
  return {};
}

/** The state of an appliance, as far as its remote has set it. */
const statusOf = ({ memory }: Device, { vdeviceId }: VdeviceRecord): string | undefined =>
  memory[String(vdeviceId)] && JSON.stringify(memory[String(vdeviceId)]);

function info({ home, body }: CloudCall): unknown {
  const { master, vdevice: remote } = findVdevice(home.house, idIn(body, "virtualDeviceId"));
  return { ...remote, status: statusOf(master, remote) ?? "" };
}

/** The remotes of a socket, as its page lists them: 1 is an air conditioner's, 2 a water heater's. */
function listOfSocket({ home, headers }: CloudCall): unknown {
  const socket = findDevice(home.house, headers["devicekey"] ?? "");
  return (socket.record.vdeviceList ?? []).map((remote) => ({
    id: remote.id,
    name: remote.alias,
    category: sameId(remote.type, VdeviceType.V_TYPE_HEATER_INFRARED) ? "2" : "1",
    type: String(remote.controlType ?? ""),
    status: statusOf(socket, remote) ?? null,
  }));
}

export const remoteRequests: CloudRequest[] = [
  {
    name: "DEVICE_MATCH_CONTROL",
    method: "POST",
    path: "/authsec/user/infrared/control/",
    handle(call) {
      press(call);
      return {};
    },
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
  { name: "GET_VIRTUAL_INFO", method: "POST", path: "/authsec/user/vdevice/select2", handle: info },
];
