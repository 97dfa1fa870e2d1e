import { useState } from "react";
import { PowerKey, StateRemote } from "#app/automation/remote/StateRemote";
import type { SOCKET_TEACHING_HINTS } from "#app/automation/remote/teaching";
import { useRemote } from "#app/automation/remote/useRemote";
import { WheelsWithButton } from "#app/automation/remote/WheelsWithButton";
import { toastShow } from "#app/base/toast";
import { CONTROL_POWER_OFF, CONTROL_POWER_ON, REMOTE_CATEGORY_WATER } from "#app/catalogue/SocketRemoteData";
import type { RemoteId } from "#app/communication/requests/SocketHttpAddRemote";
import { appText } from "#app/translation/appText";
import { usePress } from "#app/widgets/hooks/usePress";
import { numberTexts } from "#app/widgets/inputs/numberTexts";
import { type HeaterStatus, INITIAL_HEATER_STATUS } from "./heaterStatus";

const [COLDEST, HOTTEST] = [30, 75];
const WHEEL = { label: "温度设定", items: numberTexts(COLDEST, HOTTEST), unit: "℃" };

interface HeaterRemoteProps {
  remote: RemoteId;
  teaching: typeof SOCKET_TEACHING_HINTS;
  status: HeaterStatus;
  /** Called when a new state was sent to the water heater. */
  change(status: HeaterStatus): void;
  /** Initial position of the wheel. Afterwards only the user changes it. */
  wheel?: number;
}

/** Remote of a water heater. It sends learned codes: one for each state. */
export function HeaterRemote({
  remote,
  teaching,
  status,
  change,
  wheel = INITIAL_HEATER_STATUS.acTemp,
}: HeaterRemoteProps) {
  const [degrees, setDegrees] = useState(Math.min(HOTTEST, Math.max(COLDEST, wheel)));
  const { send, teach, views } = useRemote({
    remote,
    isMatched: false,
    ...teaching,
    sent: ({ acStatus }) => change(acStatus as unknown as HeaterStatus),
  });
  const isOn = status.acPower === CONTROL_POWER_ON;
  const pressHandler = (requested: Partial<HeaterStatus>, then: typeof send) => () => {
    if (!isOn && requested.acPower === undefined) return toastShow(appText("请先点击开关按键"));
    const acStatus = { ...status, ...requested };
    // Codes are stored under on or off.
    then({ keyCode: acStatus.acPower, acStatus, categoryId: REMOTE_CATEGORY_WATER });
  };
  const handlersFor = (requested: Partial<HeaterStatus>) =>
    [pressHandler(requested, send), pressHandler(requested, teach)] as const;
  const power = usePress(...handlersFor({ acPower: isOn ? CONTROL_POWER_OFF : CONTROL_POWER_ON }));
  const confirm = usePress(...handlersFor({ acTemp: degrees }));
  return (
    <StateRemote isOn={isOn} small={[]} large={[{ name: appText("设置温度"), value: status.acTemp, unit: "℃" }]}>
      <div className="rounds">
        <PowerKey isOn={isOn} {...power} />
      </div>
      <WheelsWithButton
        columns={[WHEEL]}
        selected={[String(degrees)]}
        onTurn={([text]) => setDegrees(Number(text))}
        press={confirm}
      />
      {views}
    </StateRemote>
  );
}
