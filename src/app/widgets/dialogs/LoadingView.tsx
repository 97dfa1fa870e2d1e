import { appText } from "#app/translation/appText";
import { Overlay } from "./Overlay";

/**
 * Titles that don't block the back key: the page only loads, searches, or shows the result on whichever page is open.
 */
const DISMISSIBLE_TITLES = ["", "加载中", "正在加载", "搜索中", "请稍后"];
const blockBackKey = () => {};

interface LoadingViewProps {
  isShow?: boolean;
  title?: string;
  /** Whether the back key may close the page. Defaults to true for the titles in `DISMISSIBLE_TITLES`. */
  isDismissible?: boolean;
  /** Called by the back key instead of closing the page. */
  onBack?(): void;
}

/**
 * The loading overlay: blocks its page while a request is pending. The back key doesn't close a page that is saving.
 */
export function LoadingView({
  isShow = false,
  title = appText("加载中"),
  isDismissible = DISMISSIBLE_TITLES.map(appText).includes(title),
  onBack = isDismissible ? undefined : blockBackKey,
}: LoadingViewProps) {
  if (!isShow) return null;
  return (
    <Overlay dim="none" onBack={onBack}>
      <div className="busy" role="status">
        {title}
      </div>
    </Overlay>
  );
}
