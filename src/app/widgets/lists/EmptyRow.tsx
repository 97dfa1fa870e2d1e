import "./EmptyRow.css";

/** Shown instead of the rows of an empty group. */
export const EmptyRow = ({ text }: { text: string }) => <p className="vacant">{text}</p>;
