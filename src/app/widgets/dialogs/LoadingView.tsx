import { appText } from "../../translation/appText";
import { Overlay } from "./Overlay";

const stay = () => {};

/**
 * Covers its page, which stays visible, while something is under way. The back key leaves a page that only loads, not one
 * that sends something.
 */
export function LoadingView({ isShow = false, title = appText("加载中") }: { isShow?: boolean; title?: string }) {
  if (!isShow) return null;
  return (
    <Overlay dim="none" leave={title === appText("加载中") ? undefined : stay}>
      <div className="busy" role="status">
        {title}
      </div>
    </Overlay>
  );
}
