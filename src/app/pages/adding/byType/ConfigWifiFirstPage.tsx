import type { PageProps } from "#app/navigation/screenRegistries";
import type { WifiResetParams } from "#app/pages/adding/form/openWifiReset";
import { ResetGuide } from "./ResetGuide";

/** Explains how to reset an existing device, to connect it to another network. */
export const ConfigWifiFirstPage = ({ navigator, deviceData, callBack }: PageProps & WifiResetParams) => (
  <ResetGuide navigator={navigator} kind={deviceData} next={() => callBack(navigator.pop)} />
);
