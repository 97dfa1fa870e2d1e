import type { DeviceRecord, Fields } from "../../../base/records";
import { toastShow } from "../../../base/toast";
import { lacksTravelTimes } from "../../../catalogue/travelTimes";
import { AppData } from "../../../model/AppData";
import { changeState } from "../../../model/stateInfo";
import { wake } from "../../../model/wake";
import { appText } from "../../../translation/appText";
import { writeFunction } from "../../../widgets/controls/writeFunction";

type Done = (isOk: boolean) => void;

/** Sends a curtain a command; when its travel times are missing, calls `more` for the page to set them instead. */
export function moveCurtain(curtain: DeviceRecord, command: Fields, more: () => void, done: Done = () => {}): void {
  if (!lacksTravelTimes(curtain)) {
    writeFunction(curtain, command, done);
    return;
  }
  toastShow(appText("未设置上下行时间"));
  done(false);
  more();
}

/** Shows a curtain where it is going to be, until it reports how far it is. */
export function foresee({ deviceKey }: DeviceRecord, current_percent: number): void {
  const curtain = AppData.deviceMap.get(deviceKey);
  if (!curtain) return;
  changeState(curtain, (state) => {
    state.function["current_percent"] = current_percent;
  });
  wake(`d:${deviceKey}`);
}
