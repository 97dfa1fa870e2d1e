import { convertSnToType } from "#app/base/DeviceType";
import { sameId } from "#app/base/sameId";
import type { Home } from "../home/Home";
import { newId, type Replacement } from "../house/House";
import { swapDevice } from "../house/swapDevice";
import { type CloudCall, type CloudRequest, Refusal } from "./CloudRequest";
import { findDevice } from "./find";
import { pageOf } from "./requestBody";
import { REPLACEMENT_FAILED } from "./resultCodes";

/** How long a replacement takes (ms). */
const MOMENT = 1500;

const [UNFINISHED, DONE, FAILED] = [0, 1, 2] as const;

function finish(home: Home, entry: Replacement): void {
  const { house } = home;
  const { newDeviceKey: deviceKey, oldDeviceKey, type } = entry;
  const map = type === 1 ? house.devices : new Map([...house.gateways, ...house.intercoms]);
  const [old, successor] = [map.get(oldDeviceKey), map.get(deviceKey)];
  const isDone = old && successor && home.isReachable(successor) && !home.troubleOf(deviceKey).errorCode;
  if (isDone) swapDevice(house, old, successor);
  entry.flag = isDone ? DONE : FAILED;
  // This type has the phone that began it say so.
  const data = { resultCode: isDone ? 0 : 1, type: 0 };
  home.notice(type === 1 ? "replaceDevice" : "replaceGateway", data, { deviceKey });
}

/** Answers at once. What failed before is tried again as the same entry, whether the phone names it or not. */
const replace =
  (type: 0 | 1) =>
  ({ home, headers }: CloudCall): unknown => {
    const { olddevicekey: oldDeviceKey = "", newdevicekey: newDeviceKey = "", flag, replaceid } = headers;
    const { replacements } = home.house;
    const [old, successor] = [oldDeviceKey, newDeviceKey].map((key) => findDevice(home.house, key).record);
    const isSameKind = old !== successor && convertSnToType(old.sn) === convertSnToType(successor.sn);
    const isBusy = replacements.some((other) => other.flag === UNFINISHED && other.newDeviceKey === newDeviceKey);
    const failed = replacements.find(
      (other) => other.flag === FAILED && other.oldDeviceKey === oldDeviceKey && other.newDeviceKey === newDeviceKey,
    );
    const isUnknown = flag === "1" && !sameId(failed?.id, replaceid);
    if (!isSameKind || isBusy || isUnknown) throw new Refusal(REPLACEMENT_FAILED);

    const names = { oldDeviceName: old.alias, newDeviceName: successor.alias };
    const entry: Replacement = {
      id: newId(home.house),
      oldDeviceKey,
      newDeviceKey,
      ...failed,
      ...names,
      flag: 0,
      type,
    };
    home.house.replacements = [entry, ...replacements.filter((other) => other !== failed)];
    // One that keeps silent stays unfinished.
    const { silent, delay = 0 } = home.troubleOf(newDeviceKey);
    if (!silent) home.later(MOMENT + delay, () => finish(home, entry));
    return {};
  };

/** One page of the entries with this flag, the newest first. */
function history({ home, headers }: CloudCall): unknown {
  const list = home.house.replacements.filter(({ flag }) => sameId(flag, headers["flag"]));
  return { list: pageOf(list, headers) };
}

export const replacementRequests: CloudRequest[] = [
  { name: "REPLACE_DEVICE", method: "POST", path: "/authsec/user/device/replacement", handle: replace(1) },
  { name: "REPLACE_GATEWAY", method: "POST", path: "/authsec/user/gateway/replacement", handle: replace(0) },
  { name: "REPLACE_HISTORY", method: "GET", path: "/authsec/user/device/replacement/history", handle: history },
];
