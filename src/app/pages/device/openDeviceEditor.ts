import type { HomeRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

/** Where a device is set up. It stands in the wing, above the families of devices. */
export const openDeviceEditor = (navigator: Navigator, record: HomeRecord, name = record.alias ?? ""): void =>
  navigator.push({ name, component: "DeviceInfoView", data: record });
