import type { Fields, HomeRecord } from "#app/base/records";
import { meterReading } from "#app/catalogue/meterReading";
import { stateOf } from "#app/model/stateInfo";

/** What a meter has measured last: as the cloud keeps it, or else as the device itself tells, which is all that a gateway login has. */
export const railReading = (record: HomeRecord): Fields => meterReading(record) ?? stateOf(record).function;
