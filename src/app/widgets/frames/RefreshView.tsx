import { Picture } from "../controls/Picture";

/** Shown instead of a list that is empty or couldn't be loaded. A tap anywhere loads it again. */
export const RefreshView = ({ text, refresh }: { text: string; refresh(): void }) => (
  <button type="button" className="none" onClick={refresh}>
    <Picture name="refresh" />
    <p>{text}</p>
  </button>
);
