import { toastShow } from "#app/base/toast";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { DeleteButton } from "#app/widgets/controls/DeleteButton";
import { Picture } from "#app/widgets/controls/Picture";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useHomeRouter } from "#app/widgets/hooks/useHomeRouter";
import { ROUTER_RESTART_SET } from "./GetRouter";
import { routerMessageSender } from "./routerMessageSender";
import "./router.css";

export function RestartRouterPage({ navigator, dk }: PageProps & { dk: string }) {
  const { sendRouterRequest, loadingOverlay } = useHomeRouter();
  const restart = () =>
    sendRouterRequest({
      send: routerMessageSender(dk, ROUTER_RESTART_SET),
      failToast: appText("重启失败"),
      isTerse: true,
      done({ resultCode }) {
        // The router has received the command, but doesn't report whether it will restart.
        if (resultCode === undefined) return;
        toastShow(appText("重启成功，连接约1分钟后恢复"));
        navigator.pop();
      },
    });
  return (
    <SettingsPage title={appText("重启路由器网关")} navigator={navigator} className="routerrestart">
      <Picture name="router_restart" size={96} />
      <p>
        {appText("重启后将中断当前所有连接，")}
        <br />
        {appText("约1分钟后恢复！")}
      </p>
      <DeleteButton title={appText("重启路由器网关")} onPress={restart} />
      {loadingOverlay}
    </SettingsPage>
  );
}
