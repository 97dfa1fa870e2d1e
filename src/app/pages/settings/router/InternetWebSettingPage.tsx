import type { PageProps } from "#app/navigation/registers";
import { hostSettings } from "#app/platform/hostSettings";
import { appText } from "#app/translation/appText";
import { BarPage } from "#app/widgets/frames/BarPage";
import { WebView } from "#app/widgets/frames/WebView";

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
