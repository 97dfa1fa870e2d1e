import { useState } from "react";
import { formatDate } from "#app/base/formatDate";
import { appText } from "#app/translation/appText";
import { type CalendarProps, CalendarSheet } from "./CalendarSheet";
import { numberTexts } from "./numberTexts";

const DAYS = [" 日", "一", "二", "三", "四", "五", "六"];

/** Selects a day, such as "2024-05-18". */
export function CalendarOfDayView({ date, onPick, onClose }: CalendarProps) {
  const [year, month, day] = date.split("-").map(Number) as [number, number, number];
  const selectedMonth = year * 12 + month - 1;
  /** The visible month, as the number of months since the year 0. */
  const [visibleMonth, setVisibleMonth] = useState(selectedMonth);
  const [shownYear, shownMonth] = [Math.floor(visibleMonth / 12), (visibleMonth % 12) + 1];
  return (
    <CalendarSheet
      heading={<b>{`${appText(`${shownMonth}月`)} ${shownYear}`}</b>}
      days={DAYS}
      cells={numberTexts(1, new Date(shownYear, shownMonth, 0).getDate())}
      gap={new Date(shownYear, shownMonth - 1).getDay()}
      selected={visibleMonth === selectedMonth ? day - 1 : -1}
      changePage={(by) => setVisibleMonth(visibleMonth + by)}
      onPick={(index) => onPick(formatDate(shownYear, shownMonth, index + 1))}
      onClose={onClose}
    />
  );
}
