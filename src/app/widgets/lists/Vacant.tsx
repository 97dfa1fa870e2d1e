import "./Vacant.css";

/** Stands where rows would be, among others that are there. */
export const Vacant = ({ text }: { text: string }) => <p className="vacant">{text}</p>;
