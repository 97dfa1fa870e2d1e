import type { DeviceRecord, Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { lacksTravelTimes } from "#app/catalogue/travelTimes";
import { appText } from "#app/translation/appText";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";

type Done = (isOk: boolean) => void;

/**
 * Sends a command to a curtain. If its travel times are missing, calls `more` instead, so that the page can open their
 * settings.
 */
export function moveCurtain(curtain: DeviceRecord, command: Fields, more: () => void, done: Done = () => {}): void {
  if (!lacksTravelTimes(curtain)) {
    sendDeviceCommand(curtain, command, done);
    return;
  }
  toastShow(appText("未设置上下行时间"));
  done(false);
  more();
}
