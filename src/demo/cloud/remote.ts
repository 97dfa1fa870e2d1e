import { isRecord } from "../../app/base/parseJson";
import type { Fields, VdeviceRecord } from "../../app/base/records";
import { sameId } from "../../app/base/sameId";
import { VdeviceType } from "../../app/base/VdeviceType";
import type { DemoHome } from "../DemoHome";
import type { Device } from "../devices/Device";
import { type CloudCall, type CloudRequest, Refusal } from "./CloudRequest";
import { CONTROL_FAILED } from "./resultCodes";

/** Every learned remote knows this key alone: on, or on and off where the two are one. */
const LEARNED_KEY = 0;

/** How appliances start whose remotes send a whole state with every key. */
const START: Record<string, Fields> = {
  [VdeviceType.V_TYPE_HEATER_INFRARED]: { acPower: 1, acTemp: 60 },
  [VdeviceType.V_TYPE_AIR_INFRARED]: { acPower: 1, acMode: 0, acTemp: 4, acWindSpeed: 1, acWindDir: 0 },
};

interface Held {
  master: Device;
  remote: VdeviceRecord;
}

function find({ house }: DemoHome, id: unknown): Held {
  for (const master of house.devices.values()) {
    const remote = master.record.vdeviceList?.find(({ vdeviceId }) => sameId(vdeviceId, id as string));
    if (remote) return { master, remote };
  }
  throw new Refusal(CONTROL_FAILED);
}

/** Has the master send a key; the cloud remembers the state that the appliance is in from then on. */
function press({ home, body }: CloudCall): void {
  const { master, remote } = find(home, body["id"]);
  if (!home.isReachable(master)) throw new Refusal(CONTROL_FAILED);
  const start = START[String(remote.type)];
  if (!start) return;
  const { keyCode, acStatus } = body;
  const known = master.memory[String(remote.vdeviceId)];
  const news = isRecord(acStatus) ? acStatus : { acPower: keyCode };
  master.memory[String(remote.vdeviceId)] = { ...start, ...known, ...news };
}

function pressLearned(call: CloudCall): unknown {
  if (!sameId(call.body["keyCode"], LEARNED_KEY)) return { code: "1" };
  press(call);
  return { code: "0" };
}

function info({ home, body }: CloudCall): unknown {
  const { master, remote } = find(home, body["virtualDeviceId"]);
  const status = master.memory[String(remote.vdeviceId)];
  return { ...remote, status: status ? JSON.stringify(status) : "" };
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
  {
    name: "DEVICE_LEARN_CONTROL",
    method: "POST",
    path: "/authsec/user/infrared/cmd/control",
    handle: pressLearned,
  },
  { name: "GET_VIRTUAL_INFO", method: "POST", path: "/authsec/user/vdevice/select2", handle: info },
];
