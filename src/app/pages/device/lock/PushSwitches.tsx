import { useState } from "react";
import type { DeviceRecord, Fields } from "../../../base/records";
import { updateDevice } from "../../../communication/requests/DeviceRequests";
import { changeDevice } from "../../../model/changeDevice";
import { changeState, stateOf } from "../../../model/stateInfo";
import { appText } from "../../../translation/appText";
import { useRequest } from "../../../widgets/hooks/useRequest";
import { SettingRows } from "../../../widgets/lists/SettingRows";

const [ALL, DISARMED] = ["push_main_switch", "push_defence_disable_switch"] as const;
/** A switch that was never set is on. */
const OFF_ON = [false, true] as const;

/** Which of a lock's messages reach the phone; saved as they are flipped. */
export function PushSwitches({ lock }: { lock: DeviceRecord }) {
  const { ask, cover } = useRequest();
  /** As they were flipped, until the cloud has answered. */
  const [flipped, setFlipped] = useState<Fields>();
  const shown = flipped ?? stateOf(lock);

  const flip = (news: Fields) => {
    const { deviceKey } = lock;
    const next = { ...shown, ...news };
    const [all, disarmed] = [next[ALL] !== false, next[DISARMED] !== false];
    // What the first one holds back the second can't let through.
    const isVain = DISARMED in news && disarmed && !all;
    const kept = { [ALL]: all, [DISARMED]: all && disarmed };
    const end = () => setFlipped(undefined);
    setFlipped(isVain ? next : kept);
    ask({
      title: appText("正在保存"),
      send: (ok, fail) => updateDevice({ deviceKey, ...kept, push_defence_enable_switch: true }, ok, fail),
      okToast: isVain ? appText("请先打开总开关") : undefined,
      failToast: appText("失败").trim(),
      done() {
        // They stay as they are also when the cloud's notice is late.
        changeDevice(deviceKey, (device) => changeState(device, (state) => Object.assign(state, kept)));
        end();
      },
      failed: end,
    });
  };
  const rows = [
    { label: appText("设备推送总开关"), key: ALL, flip: OFF_ON },
    { label: appText("撤防推送"), key: DISARMED, flip: OFF_ON },
  ];
  return (
    <>
      <SettingRows rows={rows} values={shown} change={flip} />
      {cover}
    </>
  );
}
