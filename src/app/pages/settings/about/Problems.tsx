import { PROBLEMS_SETTING } from "#app/communication/rest/AppUrl";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { TitleView } from "#app/widgets/frames/TitleView";
import { WebView } from "#app/widgets/frames/WebView";

/** The help on the vendor's website. */
export const Problems = ({ navigator }: PageProps) => (
  <>
    <TitleView title={appText("使用帮助")} navigator={navigator} isShowMenu={false} />
    <WebView url={PROBLEMS_SETTING} title={appText("使用帮助")} />
  </>
);
