import { useState } from "react";
import type { SocketRemoteInputs } from "#app/automation/remote/openRemotePages";
import { sameId } from "#app/base/sameId";
import { isDrawingPower } from "#app/catalogue/isDrawingPower";
import { CONTROL_POWER_ON, REMOTE_TYPE_MATCH } from "#app/catalogue/SocketRemoteData";
import type { RemoteId } from "#app/communication/requests/SocketHttpAddRemote";
import { type AirStatus, INITIAL_AIR_STATUS, parseAirStatus } from "./airStatus";
import { CloudAir } from "./CloudAir";

export interface SocketAirProps extends Omit<SocketRemoteInputs, "remoteName"> {
  idType?: RemoteId["idType"];
}

/** Remote of a socket's air conditioner, for use on any page. */
export function SocketAirRemoteView({ deviceKey, remoteId, remoteStatus, type, idType }: SocketAirProps) {
  const [start] = useState<AirStatus>(
    () =>
      parseAirStatus(remoteStatus) ?? {
        ...INITIAL_AIR_STATUS,
        ...(isDrawingPower(deviceKey) && { acPower: CONTROL_POWER_ON }),
      },
  );
  const [status, setStatus] = useState(start);
  return (
    <CloudAir
      remote={{ deviceKey, id: remoteId, ...(idType && { idType }) }}
      variant="socket"
      isMatched={sameId(type, REMOTE_TYPE_MATCH)}
      status={status}
      change={(changes) => setStatus((now) => ({ ...now, ...changes }))}
      wheels={start}
    />
  );
}
