import type { PageProps } from "#app/navigation/screenRegistries";
import { readQuickSetup, saveQuickSetup } from "#app/platform/routerLink";
import { ROUTER_RAPID_GET, ROUTER_RAPID_INFO_SET } from "./GetRouter";
import type { RouterSettingsInputs } from "./openRouterPages";
import { RouterFormPage } from "./RouterFormPage";
import { optionsOf, quickSetup, toRouterRecord, weakensSignal } from "./routerForms";
import { routerMessageSender } from "./routerMessageSender";

/** Internet connection and Wi-Fi of a router. Also works without a login, from within the router's network. */
export const OneKeySetPage = ({ navigator, dk = "", data, isSSH }: PageProps & RouterSettingsInputs) => (
  <RouterFormPage
    navigator={navigator}
    title="一键快速设置"
    form={quickSetup}
    data={data}
    note={!isSSH && weakensSignal(data) ? "保存后，WiFi信号强度将变为省电模式。" : undefined}
    read={isSSH ? readQuickSetup : routerMessageSender(dk, ROUTER_RAPID_GET)}
    saving={(values, newest) => ({
      send: isSSH
        ? (done) => saveQuickSetup(optionsOf(values), done)
        : routerMessageSender(dk, JSON.stringify(toRouterRecord(quickSetup, newest, values, ROUTER_RAPID_INFO_SET))),
    })}
  />
);
