import { Picture } from "./Picture";

/** In a list to choose from: whether this one is chosen. */
export const SelectionMark = ({ isSelected }: { isSelected: boolean }) => (
  <Picture name={isSelected ? "common_selected" : "common_no_selected"} className={isSelected ? "mark sel" : "mark"} />
);
