import { Picture } from "../controls/Picture";

/** Stands where a list would be that is empty or didn't come; a tap anywhere asks again. */
export const RefreshView = ({ text, refresh }: { text: string; refresh(): void }) => (
  <button type="button" className="none" onClick={refresh}>
    <Picture name="refresh" />
    <p>{text}</p>
  </button>
);
