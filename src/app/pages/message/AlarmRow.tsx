import type { Fields } from "../../base/records";
import { sameId } from "../../base/sameId";
import { AppData } from "../../model/AppData";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";

/** "2020-01-02 08:30:00" as it is read in a message: the clock first. */
const clockFirst = (time: unknown): string => `${String(time).slice(11, 19)} ${String(time).slice(0, 10)}`;

/** Types of alarm that nobody can release from here. */
const UNRELEASABLE = [2, 3, 4];

interface AlarmRowProps {
  alarm: Fields;
  release(): void;
  pause(): void;
}

/** One alarm message. What can be done about it depends on the device that raised it. */
export function AlarmRow({ alarm, release, pause }: AlarmRowProps) {
  const { type, time, secure_time, content, deviceKey } = alarm;
  const key = String(deviceKey);
  const { attachInfo } = AppData.deviceMap.get(key) ?? AppData.intercomMap.get(key) ?? {};
  const canRelease = attachInfo?.defence.supportSensor && !UNRELEASABLE.some((own) => sameId(own, type));
  return (
    <div className={sameId(type, 1) ? "lined alarm past" : "lined alarm"}>
      <div>
        <small>
          {appText("报警时间：")}
          {clockFirst(time)}
        </small>
        {secure_time && (
          <small>
            {appText("解除时间：")}
            {clockFirst(secure_time)}
          </small>
        )}
        <p>{content}</p>
        {attachInfo?.isCanDelayReport && (
          <button type="button" className="hit" onClick={pause}>
            {appText("暂停推送")}
          </button>
        )}
      </div>
      {canRelease && (
        <button type="button" className="hit" aria-label={appText("解除报警")} onClick={release}>
          <Picture name="d_online_alarm" look={secure_time ? "off" : undefined} size={25} />
        </button>
      )}
    </div>
  );
}
