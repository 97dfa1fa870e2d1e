import type { CSSProperties } from "react";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";

interface SelectableCellProps {
  leftContext: string;
  textSyle?: CSSProperties;
  isSelected: boolean;
  index: number;
  onClickCell(index: number): void;
}

/** Large row to select one of a few values. */
export const SelectableCell = ({ leftContext, textSyle, isSelected, index, onClickCell }: SelectableCellProps) => (
  <CommonCell_PTP
    title={leftContext}
    titleStyle={textSyle}
    cHeight={60}
    isSelected={isSelected}
    clickAction={() => onClickCell(index)}
  />
);
