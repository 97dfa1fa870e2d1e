import type { PageProps } from "../../navigation/registers";
import { hostSettings } from "../../platform/hostSettings";
import { appText } from "../../translation/appText";
import { BarPage } from "../../widgets/frames/BarPage";
import { WebView } from "../../widgets/frames/WebView";

/** The router's own page. It stays at its own address: at the app's it could do whatever the app can. */
export function InternetWebSettingPage({ navigator }: PageProps) {
  const title = appText("路由器设置");
  const { routerPage } = hostSettings;
  return (
    <BarPage title={title} navigator={navigator}>
      {routerPage && <WebView url={routerPage} title={title} />}
    </BarPage>
  );
}
