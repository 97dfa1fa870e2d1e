import type { VdeviceRecord } from "#app/base/records";
import { isOptionalListOf, isVdevice } from "#app/base/validators";
import { AppData } from "#app/model/AppData";
import { appText } from "#app/translation/appText";
import { queryVdeviceUseDk } from "../requests/DeviceRequests";
import type { Fail } from "../rest/Fetch";

const isList = isOptionalListOf(isVdevice);

/** The channels of a master as the phone knows them. */
export const localVdevices = (masterDeviceKey: string): VdeviceRecord[] =>
  (AppData.deviceMap.get(masterDeviceKey) ?? AppData.gatewayMap.get(masterDeviceKey))?.vdeviceList ?? [];

/** The channels of a master as the cloud has them this moment. */
export function loadVdevices(masterDeviceKey: string, ok: (list: VdeviceRecord[]) => void, fail: Fail): void {
  queryVdeviceUseDk(
    { masterDeviceKey },
    ({ vDeviceList }) => {
      // An answer without a list says "none" only where the phone knows of none either.
      const list = vDeviceList ?? (localVdevices(masterDeviceKey).length ? undefined : []);
      if (list && isList(list)) ok(list as VdeviceRecord[]);
      else fail(appText("数据加载失败"));
    },
    fail,
  );
}
