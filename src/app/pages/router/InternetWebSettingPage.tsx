import type { PageProps } from "../../navigation/registers";
import { hostSettings } from "../../platform/hostSettings";
import { appText } from "../../translation/appText";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { WebView } from "../../widgets/frames/WebView";

/** The router's own page, on its own address: it has no part in this app. */
export const InternetWebSettingPage = ({ navigator }: PageProps) => (
  <SettingsPage title={appText("路由器设置")} navigator={navigator}>
    <WebView url={hostSettings.routerPage ?? ""} title={appText("路由器设置")} height={window.innerHeight - 60} />
  </SettingsPage>
);
