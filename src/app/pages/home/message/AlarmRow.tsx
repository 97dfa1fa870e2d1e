import { sameId } from "#app/base/sameId";
import type { AlarmMessage } from "#app/communication/requests/alarmMessagePage";
import { AppData } from "#app/model/AppData";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { AlarmLines } from "./AlarmLines";

/** Alarm types that can't be released in the app. */
const UNRELEASABLE = [2, 3, 4];

interface AlarmRowProps {
  alarm: AlarmMessage;
  release(): void;
  pause(): void;
}

/** An alarm message. Its buttons depend on the device that raised the alarm. */
export function AlarmRow({ alarm, release, pause }: AlarmRowProps) {
  const { type, secure_time, deviceKey } = alarm;
  const content = String(alarm.content);
  const key = String(deviceKey);
  const { attachInfo } = AppData.deviceMap.get(key) ?? AppData.intercomMap.get(key) ?? {};
  const canRelease =
    attachInfo?.defence.supportSensor && !UNRELEASABLE.some((unreleasable) => sameId(unreleasable, type));
  // Red is only for alarms, and not for camera motion.
  const look = secure_time || attachInfo?.isCamera ? "off" : undefined;
  const releaseButton = canRelease && (
    <button type="button" className="hit" aria-label={appText("解除报警")} aria-description={content} onClick={release}>
      <Picture name="d_online_alarm" look={look} size={25} />
    </button>
  );
  return (
    <AlarmLines alarm={alarm} right={releaseButton}>
      {attachInfo?.isCanDelayReport && (
        <button type="button" className="hit" aria-description={content} onClick={pause}>
          {appText("暂停推送")}
        </button>
      )}
    </AlarmLines>
  );
}
