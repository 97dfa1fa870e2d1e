import { useState } from "react";
import { isCloudLogin } from "../../../base/flags";
import type { DeviceRecord, Fields } from "../../../base/records";
import { type EditedRecord, isVrv } from "../../../catalogue/kindGroups";
import { numberSettings } from "../../../catalogue/numberSettings";
import { publishToConfigWithResult } from "../../../communication/command/Mqtt";
import { stateOf } from "../../../model/stateInfo";
import type { Navigator } from "../../../navigation/stack";
import { appText } from "../../../translation/appText";
import { Picture } from "../../../widgets/controls/Picture";
import { ValueDialog } from "../../../widgets/dialogs/ValueDialog";
import type { Asked } from "../../../widgets/hooks/useRequest";
import { gatewayNameOf } from "./identityRows";
import { ValueRow } from "./ValueRow";

interface GatewayRowProps {
  record: EditedRecord;
  navigator: Navigator;
  ask(request: Asked): void;
}

/** The gateway that the device hangs on, and at its end the way to the few settings of some kinds. */
export function GatewayRow({ record, navigator, ask }: GatewayRowProps) {
  const [isOpen, setOpen] = useState(false);
  const numbers = numberSettings(record.deviceType);
  const name = gatewayNameOf(record);
  const hasSettings = numbers !== undefined || isVrv(record);
  if (!name && !hasSettings) return null;

  const openSettings = () => {
    if (numbers) setOpen(true);
    else navigator.push({ name: appText("设置"), component: "VRVAlertView" });
  };
  const write = (configuration: Fields) => {
    const { gatewayDeviceKey = "", deviceKey = "" } = record;
    ask({
      title: appText("加载中"),
      send: (ok, fail) =>
        publishToConfigWithResult(gatewayDeviceKey, deviceKey, "write", configuration, () => ok({}), fail),
      okToast: appText("设置成功"),
      failToast: appText("设置失败"),
    });
  };
  return (
    <ValueRow label={appText("所属网关：")}>
      <span className="val">{name}</span>
      {hasSettings && isCloudLogin() && (
        <button type="button" className="gear hit" aria-label={appText("设置")} onClick={openSettings}>
          <Picture name="room_setting" className="fit" />
        </button>
      )}
      {numbers && isOpen && (
        <ValueDialog
          {...numbers}
          values={stateOf(record as DeviceRecord).configuration}
          close={() => setOpen(false)}
          onValues={write}
        />
      )}
    </ValueRow>
  );
}
