import type { VersionEntry } from "#app/base/records";
import { hasFields, isId, isOptionalString } from "#app/base/validators";
import { newestFor } from "../home/firmware";
import type { CloudCall, CloudRequest } from "./CloudRequest";
import { listIn } from "./requestBody";

interface Installed {
  deviceKey: string;
  /** Type code of the device, or of a part of it. */
  type: VersionEntry["type"];
  currentVersion?: VersionEntry["version"];
}

function offers({ body }: CloudCall): unknown {
  const installed = listIn<Installed>(
    body,
    "devicesList",
    hasFields({ deviceKey: isId, type: isId, currentVersion: isOptionalString }),
  );
  const promotionList = installed.flatMap(({ deviceKey, type: deviceType, currentVersion }) => {
    const newest = newestFor(deviceType);
    if (!newest || newest.versionName === currentVersion) return [];
    return [{ deviceKey, promotionItemList: [{ deviceType, ...newest }] }];
  });
  return { promotionList };
}

export const firmwareRequests: CloudRequest[] = [
  { name: "GET_DEVICE_PROMOTION", method: "POST", path: "/authsec/user/promotionlist", handle: offers },
];
