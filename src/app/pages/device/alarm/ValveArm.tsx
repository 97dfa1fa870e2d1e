import { useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { commandTarget } from "#app/catalogue/DataConvertCenter";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { client } from "#app/communication/sync/broker";
import { isOffline } from "#app/model/isOffline";
import { isPending, markPending } from "#app/model/pendingCommands";
import { appText } from "#app/translation/appText";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { Picture } from "#app/widgets/controls/Picture";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { useLastSeenValue } from "#app/widgets/hooks/useLastSeenValue";
import { AlarmStatus } from "./AlarmStatus";

const ARMS = new Map([
  ["on", { title: "机械手开启", picture: "mechanical_arm_open" }],
  ["off", { title: "机械手关闭", picture: "mechanical_arm_close" }],
  ["offline", { title: "机械手未连接", picture: "mechanical_arm_offline" }],
  ["err", { title: "机械手故障", picture: "mechanical_arm_error" }],
]);
const UNKNOWN_ARM = { title: "机械手离线", picture: "mechanical_arm_offline" };

/** Timeout of a command (ms): a valve moves slowly. */
const COMMAND_TIMEOUT_MS = 20_000;
const ARM = "arm";

function switchValve(record: DeviceRecord, robot_status: "on" | "off"): void {
  const { gatewayKey, deviceKey } = commandTarget(record);
  const clearPending = markPending(record, ARM);
  const fail = (text: string) => {
    clearPending();
    toastShow(text);
  };
  if (client?.connected) toastShow(appText("机械手控制下发成功"));
  publishWithResult(gatewayKey, deviceKey, "write", { robot_status }, clearPending, fail, COMMAND_TIMEOUT_MS);
}

interface ValveArmProps {
  record: DeviceRecord;
  status: string;
  /** Severity of a gas leak, `undefined` if there is none. */
  leak?: string;
}

/**
 * State of the arm at the gas valve. A tap opens or closes the valve. During a gas leak, opening needs a confirmation.
 */
export function ValveArm({ record, status, leak }: ValveArmProps) {
  const { title, picture } = ARMS.get(status) ?? UNKNOWN_ARM;
  const [isDialogOpen, setDialogOpen] = useState(false);
  const lastSeenStatus = useLastSeenValue(status);
  const press = () => {
    // Ignores a tap that was meant for the previous state: now it would do the opposite.
    if (lastSeenStatus() !== status) return;
    // Closing can be repeated while a command is pending: during a leak the user must not wait for a command that may
    // be lost.
    if (status !== "on" && isPending(record, ARM)) return;
    if (status === "offline") toastShow(appText("设备未连接"));
    else if (leak && status !== "on") setDialogOpen(true);
    else switchValve(record, status === "on" ? "off" : "on");
  };
  const open = () => {
    setDialogOpen(false);
    switchValve(record, "on");
  };
  return (
    <AlarmStatus
      record={record}
      title={appText(title)}
      isBad={status === "err"}
      below={
        <>
          {leak && <p className="bad">{leak}</p>}
          <p>{appText("当燃气泄漏时，机械手将自动关闭")}</p>
        </>
      }
    >
      <button type="button" className="arm" aria-label={appText(title)} onClick={press}>
        <Picture name={picture} look={isOffline(record) ? "offline" : undefined} className="state" />
        <PendingSpinner record={record} button={ARM} />
      </button>
      <PopUpBoxModal
        visible={isDialogOpen}
        tipMessage={`${leak}\n${appText("确定打开设备吗？")}`}
        okButtonAction={open}
        cancleButtonAction={() => setDialogOpen(false)}
      />
    </AlarmStatus>
  );
}
