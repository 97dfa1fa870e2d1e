import type { VdeviceRecord } from "#app/base/records";
import { isOptionalListOf, isValidVdevice } from "#app/base/validators";
import { AppData } from "#app/model/AppData";
import { appText } from "#app/translation/appText";
import { queryVdeviceUseDk } from "../requests/DeviceRequests";
import type { Fail } from "../rest/Fetch";

const isList = isOptionalListOf(isValidVdevice);

/** Returns the channels of a master from the model. */
export const localVdevices = (masterDeviceKey: string): VdeviceRecord[] =>
  (AppData.deviceMap.get(masterDeviceKey) ?? AppData.gatewayMap.get(masterDeviceKey))?.vdeviceList ?? [];

/** Loads the current channels of a master from the cloud. */
export function loadVdevices(masterDeviceKey: string, ok: (list: VdeviceRecord[]) => void, fail: Fail): void {
  queryVdeviceUseDk(
    { masterDeviceKey },
    ({ vDeviceList }) => {
      // A reply without a list means "no channels" only if the model has none either.
      const list = vDeviceList ?? (localVdevices(masterDeviceKey).length ? undefined : []);
      if (list && isList(list)) ok(list as VdeviceRecord[]);
      else fail(appText("数据加载失败"));
    },
    fail,
  );
}
