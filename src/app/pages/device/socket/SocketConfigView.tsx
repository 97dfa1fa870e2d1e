import type { DeviceRecord } from "#app/base/records";
import { type SettingsViewProps, settingsViews } from "#app/navigation/screenRegistries";
import { WifiRow } from "#app/pages/adding/form/WifiRow";

/** Settings of a socket: its network, its energy class, and its remote if it can have one. */
export function SocketConfigView(props: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey, attachInfo } = props.deviceData;
  const EnergyClass = settingsViews.get("ChooseDeviceClass");
  const Remotes = settingsViews.get("VirtualConfigView");
  return (
    <>
      {attachInfo?.socket?.isWifi && <WifiRow deviceKey={deviceKey} navigator={props.navigator} />}
      <EnergyClass {...props} />
      {attachInfo?.hasVdevice && <Remotes {...props} />}
    </>
  );
}
