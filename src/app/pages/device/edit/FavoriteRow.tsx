import { useState } from "react";
import { sameId } from "#app/base/sameId";
import type { EditedRecord } from "#app/catalogue/kindGroups";
import { updateDevice } from "#app/communication/requests/DeviceRequests";
import { appText } from "#app/translation/appText";
import { Toggle } from "#app/widgets/controls/Toggle";
import type { AskOptions } from "#app/widgets/hooks/useRequest";
import { ValueRow } from "./ValueRow";

const COMMON = 2;
const UNCOMMON = 1;

/** Adds a device to the favorites, or removes it. */
export function FavoriteRow({ record, ask }: { record: EditedRecord; ask(request: AskOptions): void }) {
  const isCommon = sameId(record.commonFlag, COMMON);
  const [known, setKnown] = useState(isCommon);
  const [isOn, turn] = useState(isCommon);
  // The switch changes before the cloud's notice. A changed value in the notice replaces it.
  if (known !== isCommon) {
    setKnown(isCommon);
    turn(isCommon);
  }
  const flip = () => {
    turn(!isOn);
    const change = { deviceKey: record.deviceKey, commonFlag: isOn ? UNCOMMON : COMMON };
    ask({ send: (ok, fail) => updateDevice(change, ok, fail), failed: () => turn(isOn) });
  };
  const label = appText("设为常用") + appText("：");
  return (
    <ValueRow label={label}>
      <Toggle label={label} isOn={isOn} onFlip={flip} />
    </ValueRow>
  );
}
