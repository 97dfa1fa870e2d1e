import { convertSnToType } from "#app/base/DeviceType";
import { sameId } from "#app/base/sameId";
import type { Home } from "../home/Home";
import { newId, type Replacement } from "../house/House";
import { swapDevice } from "../house/swapDevice";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { findDevice } from "./find";
import { pageOf } from "./requestBody";
import { REPLACEMENT_FAILED } from "./resultCodes";

/** Duration of a replacement (ms). */
const REPLACEMENT_MS = 1500;

const [UNFINISHED, DONE, FAILED] = [0, 1, 2] as const;

function finishReplacement(home: Home, entry: Replacement): void {
  const { house } = home;
  const { newDeviceKey: deviceKey, oldDeviceKey, type } = entry;
  const map = type === 1 ? house.devices : new Map([...house.gateways, ...house.intercoms]);
  const [old, successor] = [map.get(oldDeviceKey), map.get(deviceKey)];
  const isDone = old && successor && home.isReachable(successor) && !home.faultsOf(deviceKey).errorCode;
  if (isDone) swapDevice(house, old, successor);
  entry.flag = isDone ? DONE : FAILED;
  // With this type, the phone that started the replacement shows the result.
  const data = { resultCode: isDone ? 0 : 1, type: 0 };
  home.sendNotice(type === 1 ? "replaceDevice" : "replaceGateway", data, { deviceKey });
}

/** Replies immediately. Repeats a failed replacement under its old entry, even if the phone doesn't name it. */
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
    if (!isSameKind || isBusy || isUnknown) throw new RequestRejection(REPLACEMENT_FAILED);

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
    // If the new device doesn't respond, the replacement stays unfinished.
    const { silent, delay = 0 } = home.faultsOf(newDeviceKey);
    if (!silent) home.schedule(REPLACEMENT_MS + delay, () => finishReplacement(home, entry));
    return {};
  };

/** Returns a page of the replacements with this flag, newest first. */
function history({ home, headers }: CloudCall): unknown {
  const list = home.house.replacements.filter(({ flag }) => sameId(flag, headers["flag"]));
  return { list: pageOf(list, headers) };
}

export const replacementRequests: CloudRequest[] = [
  { name: "REPLACE_DEVICE", method: "POST", path: "/authsec/user/device/replacement", handle: replace(1) },
  { name: "REPLACE_GATEWAY", method: "POST", path: "/authsec/user/gateway/replacement", handle: replace(0) },
  { name: "REPLACE_HISTORY", method: "GET", path: "/authsec/user/device/replacement/history", handle: history },
];
