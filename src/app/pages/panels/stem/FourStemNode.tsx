import type { DeviceRecord } from "#app/base/records";
import { recordKey } from "#app/model/recordKey";
import { stateOf } from "#app/model/stateInfo";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { useRecordRevision } from "#app/widgets/hooks/useModel";
import { ContactTiles } from "./ContactTiles";
import { openStemKey } from "./openStemKey";
import { stemKeys } from "./stemKeys";

/** The four buttons of a stem node. Each is saved from its own page. */
export function FourStemNode({ navigator, deviceData }: SettingsViewProps) {
  useRecordRevision(recordKey(deviceData));
  const contacts = stemKeys(stateOf(deviceData).configuration).map(({ button_name }) => ({
    name: button_name || appText("未设置"),
    isSet: typeof button_name === "string",
  }));
  const open = (button: number) => openStemKey(navigator, { node: deviceData as DeviceRecord, button });
  return <ContactTiles contacts={contacts} open={open} />;
}
