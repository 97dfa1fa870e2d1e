import type { ReactNode } from "react";
import { sameId } from "#app/base/sameId";
import type { AlarmMessage } from "#app/communication/requests/alarmMessagePage";
import { appText } from "#app/translation/appText";

/** Formats "2020-01-02 08:30:00" for messages, with the time before the date. */
const clockFirst = (time: unknown): string => `${String(time).slice(11, 19)} ${String(time).slice(0, 10)}`;

interface AlarmLinesProps {
  alarm: AlarmMessage;
  /** Elements to the left and right of the lines; `children` are below them. */
  left?: ReactNode;
  right?: ReactNode;
  children?: ReactNode;
}

/** Time and text of an alarm. */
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
