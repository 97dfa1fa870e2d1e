import { useState } from "react";
import { type CalendarProps, CalendarSheet, FIRST_YEAR } from "./CalendarSheet";
import { numberTexts } from "./numberTexts";

/** Selects a year, such as "2024". */
export function CalendarOfYearView({ date, onPick, onClose }: CalendarProps) {
  const [first, setFirst] = useState(Math.max(FIRST_YEAR, Number(date) - 5));
  const years = numberTexts(first, first + 11);
  return (
    <CalendarSheet
      heading={<b>{`${first}  -  ${first + 11}`}</b>}
      cells={years}
      selected={years.indexOf(date)}
      changePage={(by) => setFirst(Math.max(FIRST_YEAR, first + 12 * by))}
      onPick={(index) => onPick(years[index]!)}
      onClose={onClose}
    />
  );
}
