import type { PageProps } from "#app/navigation/screenRegistries";
import type { WifiResetParams } from "#app/pages/adding/form/openWifiReset";
import { ResetGuide } from "./ResetGuide";

/** A device of the home is reset, to go into another network. */
export const ConfigWifiFirstPage = ({ navigator, deviceData, callBack }: PageProps & WifiResetParams) => (
  <ResetGuide navigator={navigator} kind={deviceData} next={() => callBack(navigator.pop)} />
);
