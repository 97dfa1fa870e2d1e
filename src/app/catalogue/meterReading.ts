import { isRecord, parseRecord } from "#app/base/parseJson";
import type { Fields, HomeRecord, MeterRecord } from "#app/base/records";
import { findMeter } from "#app/model/meters";

const parsed = new WeakMap<MeterRecord, { text: string | undefined; reading: Fields | undefined }>();

/** Returns the last reading of a rail-mounted meter from its meter record. Caches the parsed text. */
export function meterReading(record: HomeRecord): Fields | undefined {
  const meter = "deviceKey" in record && findMeter(record);
  if (!meter) return undefined;
  const text = meter.meterValue;
  let entry = parsed.get(meter);
  if (!entry || entry.text !== text) {
    const reading = parseRecord(text)?.["function"];
    entry = { text, reading: isRecord(reading) ? reading : undefined };
    parsed.set(meter, entry);
  }
  return entry.reading;
}
