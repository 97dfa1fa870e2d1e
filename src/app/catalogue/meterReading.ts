import { isRecord, parseRecord } from "../base/parseJson";
import type { Fields, HomeRecord, MeterRecord } from "../base/records";
import { AppData } from "../model/AppData";

const parsed = new WeakMap<MeterRecord, { text: string | undefined; reading: Fields | undefined }>();

/** What a rail-mounted meter last measured, from its entry among the meters; parsed once a text. */
export function meterReading(record: HomeRecord): Fields | undefined {
  const meter = "deviceKey" in record && AppData.meterMap.get(record.deviceKey ?? "");
  if (!meter) return undefined;
  const text = meter.meterValue;
  let entry = parsed.get(meter);
  if (entry?.text !== text) entry = undefined;
  if (!entry) {
    const reading = parseRecord(text)?.["function"];
    entry = { text, reading: isRecord(reading) ? reading : undefined };
    parsed.set(meter, entry);
  }
  return entry.reading;
}
