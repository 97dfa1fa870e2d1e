import { useContext } from "react";
import { Covered } from "../navigation/covered";
import { appText } from "../translation/appText";
import { Overlay } from "./Overlay";

/**
 * Covers its page, which stays visible, while something is under way. A page that opens above it meanwhile, by a tap on a
 * notification, is free.
 */
export function LoadingView({ isShow = false, title = appText("加载中") }: { isShow?: boolean; title?: string }) {
  const covered = useContext(Covered);
  if (!isShow || covered) return null;
  return (
    <Overlay dim="none">
      <div className="busy" role="status">
        {title}
      </div>
    </Overlay>
  );
}
