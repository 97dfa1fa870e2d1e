import "./PageNote.css";

/** What there is to know about the rows above. */
export const PageNote = ({ text }: { text: string }) => <p className="pagenote">{text}</p>;
