import { useState } from "react";
import { toggleItem } from "#app/base/toggleItem";
import { appText } from "#app/translation/appText";
import { WEEKDAYS } from "../inputs/weekdays";
import { BottomSelectedModal } from "./BottomSelectedModal";

interface WeekdaySheetProps {
  title?: string;
  /** The places of the days in `WEEKDAYS`. */
  chosen: readonly number[];
  /** Gets the ticked days from Sunday on, if there are any. */
  okAction(chosen: number[]): void;
  cancelAction(): void;
}

/** Asks for days of the week. It is drawn only while it asks. */
export function WeekdaySheet({ title = appText("重复"), chosen, okAction, cancelAction }: WeekdaySheetProps) {
  const [ticked, setTicked] = useState(chosen);
  const days = WEEKDAYS.map((name, day) => ({ title: name, day, isSelected: ticked.includes(day) }));
  return (
    <BottomSelectedModal
      isShow
      title={title}
      dataList={days}
      clickAction={({ day }) => setTicked(toggleItem(ticked, day))}
      okAction={() => okAction(days.filter(({ isSelected }) => isSelected).map(({ day }) => day))}
      cancelAction={cancelAction}
    />
  );
}
