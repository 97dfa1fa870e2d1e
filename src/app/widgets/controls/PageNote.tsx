import "./PageNote.css";

/** A note about the rows above. */
export const PageNote = ({ text }: { text: string }) => <p className="pagenote">{text}</p>;
