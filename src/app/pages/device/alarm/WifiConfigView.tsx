import type { DeviceRecord } from "#app/base/records";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { WifiRow } from "#app/pages/adding/form/WifiRow";

/** Settings of a device on the home's Wi-Fi: only its network. */
export const WifiConfigView = ({ deviceData, navigator }: SettingsViewProps & { deviceData: DeviceRecord }) => (
  <WifiRow deviceKey={deviceData.deviceKey} navigator={navigator} />
);
