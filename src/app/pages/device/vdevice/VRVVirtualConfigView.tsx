import { useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { DeviceRecord, Fields, VdeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { isSetUp, maxUnits, newUnitBody, newUnitForm } from "#app/catalogue/newVrvUnit";
import { numberSettings } from "#app/catalogue/numberSettings";
import { addVrvVirtualDevice } from "#app/communication/requests/DeviceRequests";
import { addVRVdevice } from "#app/communication/sync/notices/vdevices";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { NumberSettingsDialog } from "#app/widgets/dialogs/NumberSettingsDialog";
import { ValueDialog } from "#app/widgets/dialogs/ValueDialog";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { useVirtualRows } from "./useVirtualRows";
import { VirtualDeviceList } from "./VirtualDeviceList";
import { VRV_UNIT_STORAGE } from "./virtualDeviceStorage";

/**
 * Settings for the indoor units of a multi-split air conditioner. They are added and deleted immediately, but their
 * names are saved together.
 */
export function VRVVirtualConfigView({ navigator, deviceData, onFocusAction, functionCallBack }: SettingsViewProps) {
  const master = deviceData as DeviceRecord;
  const { deviceKey, vdeviceList = [] } = master;
  useModelEvents("commonVrvConfig");
  const list = useVirtualRows(deviceKey, VRV_UNIT_STORAGE, vdeviceList, functionCallBack);
  const { rows } = list;
  const { sendRequest, loadingOverlay } = useRequest();
  /** `unit`: initial values for a new unit. */
  const [dialog, open] = useState<"settings" | { unit: Fields }>();
  const close = () => open(undefined);

  const most = maxUnits(master);
  const canAdd = isCloudLogin() && rows !== undefined && rows.length !== most;
  const create = (values: Fields) => {
    const body = newUnitBody(master, values);
    if (!body) return toastShow(appText("添加内机重复"));
    sendRequest<Partial<VdeviceRecord>>({
      title: appText("加载中"),
      delay: 1000,
      send(ok, fail) {
        const added = (unit: Partial<VdeviceRecord>) => {
          // The notice about the unit may be late, and its name must be saved together with the others.
          addVRVdevice({ data: { masterDeviceKey: deviceKey, ...unit } });
          ok(unit);
        };
        addVrvVirtualDevice(body, added, fail);
      },
      okToast: appText("添加成功"),
      done: list.add,
      failed: () => open({ unit: values }),
    });
  };
  return (
    <div className="channels">
      <VirtualDeviceList
        deviceKey={deviceKey}
        keeping={VRV_UNIT_STORAGE}
        list={list}
        // A master that isn't set up yet needs its own settings first.
        add={canAdd ? () => open(isSetUp(master) ? { unit: {} } : "settings") : undefined}
        isFull={!canAdd || most === undefined || rows.length >= most}
        navigator={navigator}
        onFocusAction={onFocusAction}
      />
      {dialog === "settings" && (
        <NumberSettingsDialog
          record={master}
          settings={numberSettings(master)!}
          sendRequest={sendRequest}
          close={close}
        />
      )}
      {typeof dialog === "object" && (
        <ValueDialog {...newUnitForm(master)} values={dialog.unit} close={close} onValues={create} />
      )}
      {loadingOverlay}
    </div>
  );
}
