import { appText } from "#app/translation/appText";
import { Overlay } from "./Overlay";

/** Pages that say no more than this may be left meanwhile: they load or search, or tell the outcome wherever their user is by then. */
const PASSING = ["", "加载中", "正在加载", "搜索中", "请稍后"];
const stay = () => {};

interface LoadingViewProps {
  isShow?: boolean;
  title?: string;
  /** Its page may be left meanwhile, whatever it says. */
  isPassing?: boolean;
  /** What the back key does instead. */
  leave?(): void;
}

/** Covers its page, which stays visible, while something is under way. One that says what it saves isn't left by the back key. */
export function LoadingView({
  isShow = false,
  title = appText("加载中"),
  isPassing = PASSING.map(appText).includes(title),
  leave = isPassing ? undefined : stay,
}: LoadingViewProps) {
  if (!isShow) return null;
  return (
    <Overlay dim="none" leave={leave}>
      <div className="busy" role="status">
        {title}
      </div>
    </Overlay>
  );
}
