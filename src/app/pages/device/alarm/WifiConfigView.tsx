import type { DeviceRecord } from "../../../base/records";
import type { SettingsViewProps } from "../../../navigation/registers";
import { WifiRow } from "../../scan/WifiRow";

/** All that there is to set for a device on the home's Wi-Fi: its network. */
export const WifiConfigView = ({ deviceData, navigator }: SettingsViewProps & { deviceData: DeviceRecord }) => (
  <WifiRow deviceKey={deviceData.deviceKey} navigator={navigator} />
);
