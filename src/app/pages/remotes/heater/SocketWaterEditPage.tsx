import type { SocketRemoteParams } from "#app/automation/remote/openRemotePages";
import type { PageProps } from "#app/navigation/screenRegistries";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import { SocketWaterRemoteView } from "./SocketWaterRemoteView";

/** A page with the remote of a socket's water heater. The pages that made the remote are done with: it leads home. */
export const SocketWaterEditPage = ({ navigator, remoteName, ...remote }: PageProps & SocketRemoteParams) => (
  <SettingsPage title={remoteName} navigator={navigator} className="remotepage" {...useLeaveGuard(navigator.popToTop)}>
    <SocketWaterRemoteView {...remote} idType={2} />
  </SettingsPage>
);
