import { useState } from "react";
import type { DeviceRecord, Fields } from "#app/base/records";
import { updateDevice } from "#app/communication/requests/DeviceRequests";
import { changeDevice } from "#app/model/changeDevice";
import { changeState, stateOf } from "#app/model/stateInfo";
import { appText } from "#app/translation/appText";
import { useRequest } from "./useRequest";

const [ALL, DISARMED] = ["push_main_switch", "push_defence_disable_switch"] as const;
/** The values for off and on. A switch that was never set is on. */
const OFF_ON = [false, true] as const;

/** Settings rows that control which messages of a device are sent to the phone. Each change is saved immediately. */
export function usePushSwitches(device: DeviceRecord) {
  const { sendRequest, loadingOverlay } = useRequest();
  /** The changed values, until the cloud has replied. */
  const [pendingState, setPendingState] = useState<Fields>();
  const current = pendingState ?? stateOf(device);

  const change = (changes: Fields) => {
    const { deviceKey } = device;
    const updated = { ...current, ...changes };
    const [all, disarmed] = [updated[ALL] !== false, updated[DISARMED] !== false];
    // The second switch can't be turned on while the first one is off.
    const isBlocked = DISARMED in changes && disarmed && !all;
    const saved = { [ALL]: all, [DISARMED]: all && disarmed };
    const reset = () => setPendingState(undefined);
    setPendingState(isBlocked ? updated : saved);
    sendRequest({
      title: appText("正在保存"),
      send: (ok, fail) => updateDevice({ deviceKey, ...saved, push_defence_enable_switch: true }, ok, fail),
      okToast: isBlocked ? appText("请先打开总开关") : undefined,
      failToast: appText("失败").trim(),
      done() {
        // Keeps the new values even if the cloud's notice is late.
        changeDevice(deviceKey, (record) => changeState(record, (state) => Object.assign(state, saved)));
        reset();
      },
      failed: reset,
    });
  };
  const rows = [
    { label: appText("设备推送总开关"), key: ALL, toggleValues: OFF_ON },
    { label: appText("撤防推送"), key: DISARMED, toggleValues: OFF_ON },
  ];
  return { rows, values: current, change, loadingOverlay };
}
