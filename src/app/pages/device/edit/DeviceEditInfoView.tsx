import { useEffect, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { iconStateOf, requireDeviceStateImage } from "#app/catalogue/DataConvertCenter";
import { type EditedRecord, isBoundToHouse } from "#app/catalogue/kindGroups";
import { publishGetGateWayInfo } from "#app/communication/command/Mqtt";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { DeviceActions, type EditInputs } from "./DeviceActions";
import { DeviceRows } from "./DeviceRows";

/** Details of a device, which a tap expands, and the actions that all kinds of devices have. */
export function DeviceEditInfoView({ isShowInfo, ...props }: EditInputs & { isShowInfo: boolean }) {
  const [isUnfolded, setUnfolded] = useState(isShowInfo);
  const record: EditedRecord = props.data;
  const boundKey = isBoundToHouse(record) ? record.deviceKey : undefined;
  // The reply contains its version, and shows whether it is online.
  useEffect(() => {
    if (boundKey) publishGetGateWayInfo(boundKey);
  }, [boundKey]);

  return (
    <section className="rows about">
      <button type="button" className="who" aria-expanded={isUnfolded} onClick={() => setUnfolded(!isUnfolded)}>
        <Picture name={requireDeviceStateImage(record)} look={iconStateOf(record)} className="state" size={60} />
        <span>
          {appText("名称：")}
          <b>{record.alias}</b>
        </span>
        <span className="go">
          <Picture name={isUnfolded ? "common_down" : "common_click_right"} className="fit" />
        </span>
      </button>
      {isUnfolded && <DeviceRows {...props} />}
      {isUnfolded && isCloudLogin() && <DeviceActions {...props} />}
    </section>
  );
}
