import { convertSnToType, DeviceType } from "../../app/base/DeviceType";
import type { VersionEntry } from "../../app/base/records";
import { id, recordOf, text } from "../../app/communication/sync/shapes";
import type { CloudCall, CloudRequest } from "./CloudRequest";
import { listIn } from "./given";

/** Kinds for which there is newer firmware than they come with. */
const NEWEST = new Map<string, { promotionId: number; versionName: string }>([
  [DeviceType.TYPE_GRADUAL_DIMMING_LAMP, { promotionId: 1, versionName: "1.3.0" }],
  [DeviceType.TYPE_SOCKET_WIFI_10A, { promotionId: 2, versionName: "1.2.4" }],
]);

interface Installed {
  deviceKey: string;
  /** Type code of the device, or of a part of it. */
  type: VersionEntry["type"];
  currentVersion?: VersionEntry["version"];
}

function offers({ body }: CloudCall): unknown {
  const installed = listIn<Installed>(body, "devicesList", recordOf({ deviceKey: id, type: id, currentVersion: text }));
  const promotionList = installed.flatMap(({ deviceKey, type: deviceType, currentVersion }) => {
    const newest = NEWEST.get(convertSnToType(deviceType));
    if (!newest || newest.versionName === currentVersion) return [];
    return [{ deviceKey, promotionItemList: [{ deviceType, ...newest }] }];
  });
  return { promotionList };
}

export const firmwareRequests: CloudRequest[] = [
  { name: "GET_DEVICE_PROMOTION", method: "POST", path: "/authsec/user/promotionlist", handle: offers },
];
