import { appText } from "../../translation/appText";
import { Overlay } from "./Overlay";

/** Covers its page, which stays visible, while something is under way. */
export function LoadingView({ isShow = false, title = appText("加载中") }: { isShow?: boolean; title?: string }) {
  if (!isShow) return null;
  return (
    <Overlay dim="none">
      <div className="busy" role="status">
        {title}
      </div>
    </Overlay>
  );
}
