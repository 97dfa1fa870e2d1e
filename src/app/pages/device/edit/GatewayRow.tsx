import { useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { EditedRecord } from "#app/catalogue/kindGroups";
import { numberSettings } from "#app/catalogue/numberSettings";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { NumberSettingsDialog } from "#app/widgets/dialogs/NumberSettingsDialog";
import type { PageRequest } from "#app/widgets/hooks/useRequest";
import { gatewayNameOf } from "./identityRows";
import { ValueRow } from "./ValueRow";

interface GatewayRowProps {
  record: EditedRecord;
  sendRequest(request: PageRequest): void;
}

/** The gateway of the device, with a button for the number settings that some kinds have. */
export function GatewayRow({ record, sendRequest }: GatewayRowProps) {
  const [isOpen, setOpen] = useState(false);
  const settings = numberSettings(record);
  const name = gatewayNameOf(record);
  if (!name && !settings) return null;

  return (
    <ValueRow label={appText("所属网关：")}>
      <span className="val">{name}</span>
      {settings && isCloudLogin() && (
        <button type="button" className="gear hit" aria-label={appText("设置")} onClick={() => setOpen(true)}>
          <Picture name="room_setting" className="fit" />
        </button>
      )}
      {settings && isOpen && (
        <NumberSettingsDialog
          record={record}
          settings={settings}
          sendRequest={sendRequest}
          close={() => setOpen(false)}
        />
      )}
    </ValueRow>
  );
}
