import { parseRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";

/** Reads a stream of JSON records, one per line, in any pieces. Returns the length of the incomplete line. */
export function jsonLineReader(onRecord: (record: Fields) => void): (bytes: Uint8Array) => number {
  const decoder = new TextDecoder();
  let rest = "";
  return (bytes) => {
    const lines = (rest + decoder.decode(bytes, { stream: true })).split("\n");
    rest = lines.pop()!;
    for (const record of lines.map(parseRecord)) if (record) onRecord(record);
    return rest.length;
  };
}
