import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";

interface FoldRowProps {
  title: string;
  isOpen: boolean;
  setOpen(isOpen: boolean): void;
}

/** Heading that collapses and expands the rows below. */
export const CollapsibleRow = ({ title, isOpen, setOpen }: FoldRowProps) => (
  <CommonCell_PTP
    title={title}
    rightImage={isOpen ? "common_down" : "common_click_right"}
    clickAction={() => setOpen(!isOpen)}
  />
);
