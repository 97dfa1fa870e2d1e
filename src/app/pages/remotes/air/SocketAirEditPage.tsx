import type { SocketRemoteInputs } from "#app/automation/remote/openRemotePages";
import type { PageProps } from "#app/navigation/screenRegistries";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import { type SocketAirProps, SocketAirRemoteView } from "./SocketAirRemoteView";

/**
 * Page with the remote of a socket's air conditioner. It closes to the home tab, because the pages for adding the
 * remote are no longer needed.
 */
export function CustomEditPage({ navigator, remoteName, ...remote }: PageProps & SocketRemoteInputs & SocketAirProps) {
  const closeToHomeTab = navigator.popToTop;
  return (
    <SettingsPage title={remoteName} navigator={navigator} className="remotepage" {...useLeaveGuard(closeToHomeTab)}>
      <SocketAirRemoteView {...remote} />
    </SettingsPage>
  );
}

/** For remotes that are virtual devices. `CustomEditPage` is for those of older sockets. */
export const SocketAirEditPage = (props: PageProps & SocketRemoteInputs) => <CustomEditPage {...props} idType={2} />;
