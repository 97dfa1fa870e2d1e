import type { ReactNode } from "react";
import { sameId } from "#app/base/sameId";
import type { AlarmMessage } from "#app/communication/requests/alarmPage";
import { appText } from "#app/translation/appText";

/** "2020-01-02 08:30:00" as it is read in a message: the clock first. */
const clockFirst = (time: unknown): string => `${String(time).slice(11, 19)} ${String(time).slice(0, 10)}`;

interface AlarmLinesProps {
  alarm: AlarmMessage;
  /** Before and behind the lines, and below them. */
  left?: ReactNode;
  right?: ReactNode;
  children?: ReactNode;
}

/** When something was reported, and what. */
export function AlarmLines({ alarm, left, right, children }: AlarmLinesProps) {
  const { type, time, secure_time, content } = alarm;
  return (
    <div className={sameId(type, 1) ? "lined alarm past" : "lined alarm"}>
      {left}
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
        {children}
      </div>
      {right}
    </div>
  );
}
