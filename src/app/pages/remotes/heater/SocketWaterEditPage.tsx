import type { SocketRemoteInputs } from "#app/automation/remote/openRemotePages";
import type { PageProps } from "#app/navigation/screenRegistries";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import { SocketWaterRemoteView } from "./SocketWaterRemoteView";

/**
 * Page with the remote of a socket's water heater. It closes to the home tab, because the pages for adding the remote
 * are no longer needed.
 */
export const SocketWaterEditPage = ({ navigator, remoteName, ...remote }: PageProps & SocketRemoteInputs) => (
  <SettingsPage title={remoteName} navigator={navigator} className="remotepage" {...useLeaveGuard(navigator.popToTop)}>
    <SocketWaterRemoteView {...remote} idType={2} />
  </SettingsPage>
);
