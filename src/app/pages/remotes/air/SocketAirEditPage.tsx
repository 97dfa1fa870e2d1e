import type { SocketRemoteParams } from "#app/automation/remote/openRemotePages";
import type { PageProps } from "#app/navigation/screenRegistries";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import { type SocketAirProps, SocketAirRemoteView } from "./SocketAirRemoteView";

/** A page with the remote of a socket's air conditioner. The pages that made the remote are done with: it leads home. */
export function CustomEditPage({ navigator, remoteName, ...remote }: PageProps & SocketRemoteParams & SocketAirProps) {
  const leave = navigator.popToTop;
  return (
    <SettingsPage title={remoteName} navigator={navigator} className="remotepage" {...useLeaveGuard(leave)}>
      <SocketAirRemoteView {...remote} />
    </SettingsPage>
  );
}

/** For remotes that are virtual devices. The other is from the time before. */
export const SocketAirEditPage = (props: PageProps & SocketRemoteParams) => <CustomEditPage {...props} idType={2} />;
