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

/** A valve takes its time (ms). */
const LIMIT = 20_000;
const ARM = "arm";

function turn(record: DeviceRecord, robot_status: "on" | "off"): void {
  const { gatewayKey, deviceKey } = commandTarget(record);
  const arrive = markPending(record, ARM);
  const fail = (text: string) => {
    arrive();
    toastShow(text);
  };
  if (client?.connected) toastShow(appText("机械手控制下发成功"));
  publishWithResult(gatewayKey, deviceKey, "write", { robot_status }, arrive, fail, LIMIT);
}

interface ValveArmProps {
  record: DeviceRecord;
  status: string;
  /** How bad it is, while gas leaks. */
  leak?: string;
}

/** The arm at the gas valve, as it reports itself; a tap turns it. While gas leaks it is opened only after a question. */
export function ValveArm({ record, status, leak }: ValveArmProps) {
  const { title, picture } = ARMS.get(status) ?? UNKNOWN_ARM;
  const [isAsked, ask] = useState(false);
  const meant = useLastSeenValue(status);
  const press = () => {
    // By its answer the next tap may mean the opposite, and the finger is slower than that.
    if (meant() !== status) return;
    // Closing can be asked for again: in a leak nobody waits until it is clear that the first command got lost.
    if (status !== "on" && isPending(record, ARM)) return;
    if (status === "offline") toastShow(appText("设备未连接"));
    else if (leak && status !== "on") ask(true);
    else turn(record, status === "on" ? "off" : "on");
  };
  const open = () => {
    ask(false);
    turn(record, "on");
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
        visible={isAsked}
        tipMessage={`${leak}\n${appText("确定打开设备吗？")}`}
        okButtonAction={open}
        cancleButtonAction={() => ask(false)}
      />
    </AlarmStatus>
  );
}
