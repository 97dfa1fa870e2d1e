import type { DeviceRecord } from "../../base/records";
import { recordKey } from "../../model/recordKey";
import { stateOf } from "../../model/stateInfo";
import type { SettingsViewProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { useDevice } from "../../widgets/hooks/useModel";
import { ContactTiles } from "./ContactTiles";
import { openStemKey } from "./openStemKey";
import { stemKeys } from "./stemKeys";

/** The four keys of a stem node; each is written from its own page. */
export function FourStemNode({ navigator, deviceData }: SettingsViewProps) {
  useDevice(recordKey(deviceData));
  const contacts = stemKeys(stateOf(deviceData).configuration).map(({ button_name }) => ({
    name: button_name || appText("未设置"),
    isSet: typeof button_name === "string",
  }));
  const open = (button: number) => openStemKey(navigator, { node: deviceData as DeviceRecord, button });
  return <ContactTiles contacts={contacts} open={open} />;
}
