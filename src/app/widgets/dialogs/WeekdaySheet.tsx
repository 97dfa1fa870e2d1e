import { useState } from "react";
import { toggleItem } from "#app/base/toggleItem";
import { appText } from "#app/translation/appText";
import { WEEKDAYS } from "../inputs/weekdays";
import { BottomSelectedModal } from "./BottomSelectedModal";

interface WeekdaySheetProps {
  title?: string;
  /** Indexes of the selected days in `WEEKDAYS`. */
  selected: readonly number[];
  /** Called with the selected days, sorted from Sunday. May be empty. */
  okAction(chosen: number[]): void;
  cancelAction(): void;
}

/** A bottom sheet to select days of the week. Render it only while it is open. */
export function WeekdaySheet({ title = appText("重复"), selected: chosen, okAction, cancelAction }: WeekdaySheetProps) {
  const [selected, setSelected] = useState(chosen);
  const days = WEEKDAYS.map((name, day) => ({ title: name, day, isSelected: selected.includes(day) }));
  return (
    <BottomSelectedModal
      isShow
      title={title}
      dataList={days}
      clickAction={({ day }) => setSelected(toggleItem(selected, day))}
      okAction={() => okAction(days.filter(({ isSelected }) => isSelected).map(({ day }) => day))}
      cancelAction={cancelAction}
    />
  );
}
