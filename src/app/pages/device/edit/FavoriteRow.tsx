import { useState } from "react";
import { sameId } from "#app/base/sameId";
import type { EditedRecord } from "#app/catalogue/kindGroups";
import { updateDevice } from "#app/communication/requests/DeviceRequests";
import { appText } from "#app/translation/appText";
import { Toggle } from "#app/widgets/controls/Toggle";
import type { PageRequest } from "#app/widgets/hooks/useRequest";
import { ValueRow } from "./ValueRow";

const FAVORITE = 2;
const NOT_FAVORITE = 1;

/** Adds a device to the favorites, or removes it. */
export function FavoriteRow({
  record,
  sendRequest,
}: {
  record: EditedRecord;
  sendRequest(request: PageRequest): void;
}) {
  const isFavorite = sameId(record.commonFlag, FAVORITE);
  const [previous, setPrevious] = useState(isFavorite);
  const [isOn, setOn] = useState(isFavorite);
  // The switch changes before the cloud's notice. A changed value in the notice replaces it.
  if (previous !== isFavorite) {
    setPrevious(isFavorite);
    setOn(isFavorite);
  }
  const flip = () => {
    setOn(!isOn);
    const change = { deviceKey: record.deviceKey, commonFlag: isOn ? NOT_FAVORITE : FAVORITE };
    sendRequest({ send: (ok, fail) => updateDevice(change, ok, fail), failed: () => setOn(isOn) });
  };
  const label = appText("设为常用") + appText("：");
  return (
    <ValueRow label={label}>
      <Toggle label={label} isOn={isOn} onFlip={flip} />
    </ValueRow>
  );
}
