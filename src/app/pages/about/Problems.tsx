import { PROBLEMS_SETTING } from "../../communication/rest/AppUrl";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { TitleView } from "../../widgets/frames/TitleView";
import { WebView } from "../../widgets/frames/WebView";

/** The help on the maker's web site. */
export const Problems = ({ navigator }: PageProps) => (
  <>
    <TitleView title={appText("使用帮助")} navigator={navigator} isShowMenu={false} />
    <WebView url={PROBLEMS_SETTING} title={appText("使用帮助")} />
  </>
);
