import { useState } from "react";
import { formatDate } from "#app/base/formatDate";
import { appText } from "#app/translation/appText";
import { type CalendarProps, CalendarSheet } from "./CalendarSheet";
import { numberTexts } from "./numberTexts";

const DAYS = [" 日", "一", "二", "三", "四", "五", "六"];

interface CalendarOfDayProps extends CalendarProps {
  /** The last day that can be selected, such as "2024-05-18". */
  last?: string;
}

/** Selects a day, such as "2024-05-18". */
export function CalendarOfDayView({ date, last, onPick, leave }: CalendarOfDayProps) {
  const [year, month, day] = date.split("-").map(Number) as [number, number, number];
  const chosen = year * 12 + month - 1;
  /** The visible month, as the number of months since the year 0. */
  const [page, setPage] = useState(chosen);
  const [shownYear, shownMonth] = [Math.floor(page / 12), (page % 12) + 1];
  const days = numberTexts(1, new Date(shownYear, shownMonth, 0).getDate());
  const isOver = (day: string) => last !== undefined && formatDate(shownYear, shownMonth, Number(day)) > last;
  return (
    <CalendarSheet
      heading={<b>{`${appText(`${shownMonth}月`)} ${shownYear}`}</b>}
      days={DAYS}
      cells={days}
      gap={new Date(shownYear, shownMonth - 1).getDay()}
      chosen={page === chosen ? day - 1 : -1}
      end={days.filter((day) => !isOver(day)).length}
      turn={(by) => setPage(page + by)}
      onPick={(place) => onPick(formatDate(shownYear, shownMonth, place + 1))}
      leave={leave}
    />
  );
}
