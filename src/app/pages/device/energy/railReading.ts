import type { Fields, HomeRecord } from "#app/base/records";
import { meterReading } from "#app/catalogue/meterReading";
import { stateOf } from "#app/model/stateInfo";

/**
 * Returns the last readings of a meter: from the cloud, otherwise from the device's own state. With a gateway login
 * there is only the latter.
 */
export const railReading = (record: HomeRecord): Fields => meterReading(record) ?? stateOf(record).function;
