import { useState } from "react";
import type { SocketRemoteInputs } from "#app/automation/remote/openRemotePages";
import { SOCKET_TEACHING_HINTS } from "#app/automation/remote/teaching";
import { isDrawingPower } from "#app/catalogue/isDrawingPower";
import { CONTROL_POWER_ON } from "#app/catalogue/SocketRemoteData";
import type { RemoteId } from "#app/communication/requests/SocketHttpAddRemote";
import { HeaterRemote } from "./HeaterRemote";
import { type HeaterStatus, INITIAL_HEATER_STATUS, parseHeaterStatus } from "./heaterStatus";

interface SocketWaterProps extends Omit<SocketRemoteInputs, "remoteName" | "type"> {
  idType?: RemoteId["idType"];
}

/** Remote of a socket's water heater, for use on any page. */
export function SocketWaterRemoteView({ deviceKey, remoteId, remoteStatus, idType }: SocketWaterProps) {
  const [status, setStatus] = useState<HeaterStatus>(
    () =>
      parseHeaterStatus(remoteStatus) ?? {
        ...INITIAL_HEATER_STATUS,
        ...(isDrawingPower(deviceKey) && { acPower: CONTROL_POWER_ON }),
      },
  );
  return (
    <HeaterRemote
      remote={{ deviceKey, id: remoteId, ...(idType && { idType }) }}
      teaching={SOCKET_TEACHING_HINTS}
      status={status}
      change={setStatus}
      wheel={status.acTemp}
    />
  );
}
