import { Picture } from "./Picture";

/** Marks an option in a list as selected or not. */
export const SelectionMark = ({ isSelected }: { isSelected: boolean }) => (
  <Picture name={isSelected ? "common_selected" : "common_no_selected"} className={isSelected ? "mark sel" : "mark"} />
);
