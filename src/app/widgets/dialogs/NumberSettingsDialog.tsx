import type { NumberSettings } from "#app/base/dialogForm";
import { emit } from "#app/base/events";
import type { DeviceRecord, Fields } from "#app/base/records";
import type { EditedRecord } from "#app/catalogue/kindGroups";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { stateOf } from "#app/model/stateInfo";
import { appText } from "#app/translation/appText";
import type { PageRequest } from "../hooks/useRequest";
import { ValueDialog } from "./ValueDialog";

interface NumberSettingsDialogProps {
  record: EditedRecord;
  settings: NumberSettings;
  /** The `sendRequest` function of the page's `useRequest`, which shows the loading overlay. */
  sendRequest(request: PageRequest): void;
  close(): void;
}

/** A dialog for the `numberSettings` of a device kind, which it writes to the device. */
export function NumberSettingsDialog({ record, settings, sendRequest, close }: NumberSettingsDialogProps) {
  const { extraFields, event, ...form } = settings;
  const write = (numbers: Fields) => {
    const { gatewayDeviceKey = "", deviceKey = "" } = record;
    const configuration = { ...numbers, ...extraFields };
    sendRequest({
      title: appText("加载中"),
      send: (ok, fail) => publishToConfigWithResult(gatewayDeviceKey, deviceKey, "write", configuration, ok, fail),
      okToast: appText("设置成功"),
      failToast: appText("设置失败"),
      done: () => event && emit(event),
    });
  };
  const { configuration } = stateOf(record as DeviceRecord);
  return <ValueDialog {...form} values={configuration} close={close} onValues={write} />;
}
