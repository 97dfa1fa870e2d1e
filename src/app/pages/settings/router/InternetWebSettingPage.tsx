import type { PageProps } from "#app/navigation/screenRegistries";
import { hostSettings } from "#app/platform/hostSettings";
import { appText } from "#app/translation/appText";
import { ListPage } from "#app/widgets/frames/ListPage";
import { WebView } from "#app/widgets/frames/WebView";

/** The router's own page. It stays at its own address: at the app's it could do whatever the app can. */
export function InternetWebSettingPage({ navigator }: PageProps) {
  const title = appText("路由器设置");
  const { routerPage } = hostSettings;
  return (
    <ListPage title={title} navigator={navigator}>
      {routerPage && <WebView url={routerPage} title={title} />}
    </ListPage>
  );
}
