import { IP_CONFIG } from "#app/communication/rest/AppUrl";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText, isCh, isEng } from "#app/translation/appText";
import { TitleView } from "#app/widgets/frames/TitleView";
import { WebView } from "#app/widgets/frames/WebView";

const SITES: Record<string, { title: string; path: string }> = {
  Register: { title: "注册", path: "/register" },
  ForgetPassword: { title: "忘记密码", path: "/findPassword" },
};

const language = () => (isEng() ? "en" : isCh() ? "ch" : "cn");

/** Shows a page of the account website. Closes when the site opens its login page. */
export function AccountWebPage({ navigator, route }: PageProps) {
  const { title, path } = SITES[route.component]!;
  const site = IP_CONFIG.account_web_url;
  const returnLogin = (address: string) => {
    if (address === `${site}/login`) navigator.pop();
  };
  return (
    <>
      <TitleView title={appText(title)} navigator={navigator} isShowMenu={false} />
      <WebView url={`${site}${path}?${language()}`} title={appText(title)} onNavigate={returnLogin} />
    </>
  );
}
