import type { HomeRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

/** Opens the edit page of a device. The function is in this folder because all families of devices have this page. */
export const openDeviceEditor = (navigator: Navigator, record: HomeRecord, name = record.alias ?? ""): void =>
  navigator.push({ name, component: "DeviceInfoView", data: record });
