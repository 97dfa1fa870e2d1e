import { useState } from "react";
import type { MatchInputs } from "#app/automation/remote/openRemotePages";
import { useCodeSetTrial } from "#app/automation/remote/useCodeSetTrial";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { ListPage } from "#app/widgets/frames/ListPage";
import { AirRemote } from "./AirRemote";
import { type AirKeyPress, INITIAL_AIR_STATUS } from "./airStatus";

/** Finds the code set that works for an air conditioner: shows the complete remote with one code set after another. */
export function SocketAirMatchPage(props: PageProps & MatchInputs) {
  const [{ status, round }, setTrial] = useState({ status: INITIAL_AIR_STATUS, round: 0 });
  const changed = () => setTrial({ status: INITIAL_AIR_STATUS, round: round + 1 });
  const { send, foot } = useCodeSetTrial({ ...props, changed });
  const tap = (press: AirKeyPress) => send(press, () => setTrial({ status: press.acStatus, round }));
  return (
    <ListPage title={appText("空调")} navigator={props.navigator}>
      <div className="rest remotepage">
        <AirRemote key={round} status={status} tap={tap} />
      </div>
      {foot}
    </ListPage>
  );
}
