import { useState } from "react";
import { formatDate } from "#app/base/formatDate";
import { appText, textInContext } from "#app/translation/appText";
import { type CalendarProps, CalendarSheet, FIRST_YEAR } from "./CalendarSheet";
import { Text_Input } from "./Text_Input";

const MONTHS = ["一月", "二月", "三月", "四月", "五月", "六月", "七月", "八月", "九月", "十月", "十一月", "十二月"];

/** Selects a month, such as "2024-05". The user can type the year. */
export function CalendarOfMonthView({ date, onPick, onClose }: CalendarProps) {
  const [year, month] = date.split("-") as [string, string];
  const [typed, setTyped] = useState(year);
  // An incomplete year, such as 20, isn't valid.
  const shown = Math.max(FIRST_YEAR, Number(typed) || new Date().getFullYear());
  return (
    <CalendarSheet
      heading={
        <span onBlur={() => setTyped(String(shown))}>
          <Text_Input
            label={textInContext("period", "年")}
            keyboardType="numeric"
            maxLength={4}
            message={typed}
            onValueChanged={(text) => setTyped(text.replace(/\D/g, ""))}
          />
        </span>
      }
      cells={MONTHS.map(appText)}
      selected={Number(month) - 1}
      changePage={(by) => setTyped(String(Math.max(FIRST_YEAR, shown + by)))}
      onPick={(index) => onPick(formatDate(shown, index + 1))}
      onClose={onClose}
    />
  );
}
