import type { PageProps } from "#app/navigation/screenRegistries";
import { ROUTER_WIFI_GET, ROUTER_WIFI_INFO_SET } from "./GetRouter";
import type { RouterSettingsInputs } from "./openRouterPages";
import { RouterFormPage } from "./RouterFormPage";
import { toRouterRecord, wifiSettings } from "./routerForms";
import { routerMessageSender } from "./routerMessageSender";

/** Wi-Fi settings of a router: on or off, name, password and signal level. */
export const WifiSetPage = ({ navigator, dk = "", data }: PageProps & RouterSettingsInputs) => (
  <RouterFormPage
    navigator={navigator}
    title="无线网络设置"
    form={wifiSettings}
    data={data}
    read={routerMessageSender(dk, ROUTER_WIFI_GET)}
    saving={(values, newest) => ({
      send: routerMessageSender(dk, JSON.stringify(toRouterRecord(wifiSettings, newest, values, ROUTER_WIFI_INFO_SET))),
      isTerse: true,
    })}
  />
);
