import type { VdeviceRecord } from "../base/records";
import { AppData } from "../model/AppData";
import { session } from "../model/session";
import { appText } from "../translation/appText";
import { queryVdeviceUseDk } from "./DeviceRequests";
import type { Fail } from "./Fetch";
import { isVdevice, listOf } from "./shapes";

const isList = listOf(isVdevice);

/** Lists of the model that a save has overtaken; the cloud's notice brings the next one. */
const outdated = new WeakSet<VdeviceRecord[]>();

const knownOf = (masterDeviceKey: string): VdeviceRecord[] | undefined =>
  (AppData.deviceMap.get(masterDeviceKey) ?? AppData.gatewayMap.get(masterDeviceKey))?.vdeviceList;

/** The cloud has other channels now than the model knows of. */
export function outdateVdevices(masterDeviceKey: string): void {
  const known = knownOf(masterDeviceKey);
  if (known) outdated.add(known);
}

/**
 * The channels of a master as the cloud has them. A save replaces them all, so one that starts from anything else deletes
 * channels. The model's list will do once the home came from the cloud and as long as nothing was saved since, unless it is empty, which may only mean that
 * nobody has told yet.
 */
export function cloudVdevices(masterDeviceKey: string, ok: (list: VdeviceRecord[]) => void, fail: Fail): void {
  const known = knownOf(masterDeviceKey);
  if (session.loaded && known?.length && !outdated.has(known)) {
    ok(known);
    return;
  }
  queryVdeviceUseDk(
    { masterDeviceKey },
    ({ vDeviceList }) => {
      // An answer without a list says "none" only where the phone knows of none either.
      const list = vDeviceList ?? (known?.length ? undefined : []);
      if (list && isList(list)) ok(list);
      else fail(appText("数据加载失败"));
    },
    fail,
  );
}
