import type { PageProps } from "#app/navigation/screenRegistries";
import { hostSettings } from "#app/platform/hostSettings";
import { appText } from "#app/translation/appText";
import { ListPage } from "#app/widgets/frames/ListPage";
import { WebView } from "#app/widgets/frames/WebView";

/**
 * Shows the router's own web page, from its own address: at the app's address it would have all the app's permissions.
 */
export function InternetWebSettingPage({ navigator }: PageProps) {
  const title = appText("路由器设置");
  const { routerPage } = hostSettings;
  return (
    <ListPage title={title} navigator={navigator}>
      {routerPage && <WebView url={routerPage} title={title} />}
    </ListPage>
  );
}
