import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useHomeRouter } from "#app/widgets/hooks/useHomeRouter";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { ROUTER_RAPID_GET, ROUTER_WIFI_GET } from "./GetRouter";
import { openQuickSetup, openWifiSettings } from "./openRouterPages";
import { routerMessageSender } from "./routerMessageSender";

const setList = [
  { name: "一键快速设置", picture: "router_quick", payLoad: ROUTER_RAPID_GET },
  { name: "无线网络设置", picture: "router_wifi", payLoad: ROUTER_WIFI_GET },
  { name: "重启路由器网关", picture: "router_restart" },
];

/** Openers of the pages, by the `opIdentification` in the router's reply. */
const PAGES = new Map<unknown, typeof openQuickSetup>([
  ["rapid-get", openQuickSetup],
  ["wifiinfo-get", openWifiSettings],
]);

/** Menu of a router's settings, which are read before their page opens. */
export function RouterSetPage({ navigator, route, data: router }: PageProps & { data: DeviceRecord }) {
  const { sendRouterRequest, loadingOverlay } = useHomeRouter();
  const dk = router.deviceKey ?? "";
  const read = (payLoad: string) =>
    sendRouterRequest({
      // The page that opens depends on the reply, so any reply will do.
      send: routerMessageSender(dk, payLoad, () => true),
      failToast: appText("获取失败"),
      isTerse: true,
      isDismissible: true,
      done(data) {
        if (data["resultCode"] !== undefined) return;
        const open = PAGES.get(data["opIdentification"]);
        toastShow(appText(open ? "获取成功" : "获取失败"));
        open?.(navigator, { dk, data });
      },
    });
  return (
    <SettingsPage title={appText(route.name)} navigator={navigator} className="routermenu">
      <div className="rows">
        {setList.map(({ name, picture, payLoad }) => (
          <CommonCell_PTP
            key={name}
            title={appText(name)}
            titleStyle={{ marginLeft: 12 }}
            cHeight={55}
            leftImage={picture}
            rightImage="common_click_right"
            showImageTitleLine
            clickAction={() =>
              payLoad
                ? read(payLoad)
                : navigator.push({ name: "RestartRouterPage", component: "RestartRouterPage", params: { dk } })
            }
          />
        ))}
      </div>
      {loadingOverlay}
    </SettingsPage>
  );
}
