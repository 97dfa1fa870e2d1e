import { convertSnToType, DeviceType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { localTime } from "../clock/localTime";
import type { ElectricalLoad } from "../devices/ElectricalLoad";
import { METERING_START } from "../devices/energyUse";
import type { Home } from "../home/Home";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { findDevice } from "./find";
import { refreshMeter } from "./meter";
import { idIn } from "./requestBody";
import { BAD_REQUEST, NO_SUCH_DEVICE } from "./resultCodes";

interface Step {
  /** Returns the end of the period that starts at `begin`. Days and months can have an hour more or less. */
  end(begin: Date): Date;
  /** Precision: the number of steps per kW·h. */
  parts: number;
  hasLine?: boolean;
}

/** Periods by the request's `flag`. */
const steps = new Map<string, Step>([
  ["1", { end: (begin) => new Date(begin.getTime() + 60_000), parts: 100_000, hasLine: true }],
  ["2", { end: (begin) => new Date(begin.getTime() + 3_600_000), parts: 1000 }],
  ["3", { end: (begin) => new Date(begin.getFullYear(), begin.getMonth(), begin.getDate() + 1), parts: 1000 }],
  ["4", { end: (begin) => new Date(begin.getFullYear(), begin.getMonth() + 1), parts: 1000 }],
]);

/** The number of minutes in the longest day. */
const MAX_PERIODS = 25 * 60;

/** Finds a meter by number or a device by key, and makes it report now: a page may show live values, too. */
function refreshLoad(home: Home, key: string): ElectricalLoad {
  const { meters, loads, devices } = home.house;
  const meter = meters.find(({ meterNo }) => sameId(meterNo, key));
  const meterLoad = meter && loads.get(key);
  if (meterLoad) {
    refreshMeter(home, meter);
    return meterLoad;
  }
  const device = devices.get(String(meter?.deviceKey ?? key));
  if (!device?.load) throw new RequestRejection(NO_SUCH_DEVICE);
  home.startLiveReadings(device);
  return device.load;
}

function timeIn(body: Fields, field: string): number {
  const time = new Date(idIn(body, field).replace(" ", "T")).getTime();
  if (Number.isNaN(time)) throw new RequestRejection(BAD_REQUEST);
  return time;
}

/** Electricity used in each period between two times, until now at most. */
function history({ home, body }: CloudCall): unknown {
  const step = steps.get(idIn(body, "flag"));
  if (!step) throw new RequestRejection(BAD_REQUEST);
  const { end, parts, hasLine } = step;
  const [first, last] = [timeIn(body, "startTime"), Math.min(timeIn(body, "endTime"), Date.now())];
  const load = refreshLoad(home, idIn(body, "deviceKey"));
  const total = (moment: number) => Math.round(load.usedBy(Math.min(moment, last)) * parts);
  const electricityList: Fields[] = [];
  for (let begin = new Date(Math.max(first, METERING_START)); begin.getTime() < last; begin = end(begin)) {
    if (electricityList.length === MAX_PERIODS) throw new RequestRejection(BAD_REQUEST);
    const electricity = (total(end(begin).getTime()) - total(begin.getTime())) / parts;
    const date = localTime(begin).slice(0, 16);
    electricityList.push({ ...(hasLine && load.readingsAt(begin.getTime())), date, electricity });
  }
  return { electricityList };
}

/** Switches a rail-mounted meter. Returns whether the meter failed to execute the command. */
function command({ home, body }: CloudCall): unknown {
  const device = findDevice(home.house, idIn(body, "deviceKey"));
  const { deviceKey, sn } = device.record;
  if (convertSnToType(sn) !== DeviceType.TYPE_GUIDEWAY_AMMETER) throw new RequestRejection(NO_SUCH_DEVICE);
  const { serverCommand, switch_ch1 } = body;
  if (serverCommand !== "write_switch" || typeof switch_ch1 !== "boolean") throw new RequestRejection(BAD_REQUEST);
  const { silent, errorCode } = home.faultsOf(deviceKey);
  const isError = !home.isReachable(device) || Boolean(silent || errorCode);
  if (!isError) home.report(device, home.write(device, { function: { switch_ch1 } }));
  return { isError };
}

export const electricityRequests: CloudRequest[] = [
  { name: "GET_POWERDATA", method: "PUT", path: "/authsec/user/electricity/cal", handle: history },
  { name: "CONTROL_POWER", method: "POST", path: "/authsec/user/meter/command", handle: command },
];
