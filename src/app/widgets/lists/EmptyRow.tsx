import "./EmptyRow.css";

/** Stands where rows would be, among others that are there. */
export const EmptyRow = ({ text }: { text: string }) => <p className="vacant">{text}</p>;
