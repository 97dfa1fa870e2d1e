import type { PageProps } from "#app/navigation/screenRegistries";
import type { WifiResetInputs } from "#app/pages/adding/form/openWifiReset";
import { ResetGuide } from "./ResetGuide";

/** Explains how to reset an existing device, to connect it to another network. */
export const ConfigWifiFirstPage = ({ navigator, deviceData, callBack }: PageProps & WifiResetInputs) => (
  <ResetGuide navigator={navigator} kind={deviceData} next={() => callBack(navigator.pop)} />
);
