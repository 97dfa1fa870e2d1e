import { groupBy } from "#app/base/groupBy";
import type { City } from "#app/communication/requests/WeatherRequests";
import { appText } from "#app/translation/appText";

/** A line of the city list: where the house is, a letter above its cities, or a city. */
export type CityRow = { type: "here" } | { type: "letter"; letter: string } | { type: "city"; city: City };

/** All lines, and where each letter stands among them. */
export function cityRows(cities: City[]): { rows: CityRow[]; letters: { letter: string; place: number }[] } {
  const byLetter = groupBy(cities, ({ locationNameEng }) => locationNameEng?.charAt(0) || "#");
  const rows: CityRow[] = [{ type: "here" }];
  const letters = [{ letter: appText(" 当前"), place: 0 }];
  for (const letter of [...byLetter.keys()].sort()) {
    letters.push({ letter, place: rows.length });
    rows.push({ type: "letter", letter });
    for (const city of byLetter.get(letter)!) rows.push({ type: "city", city });
  }
  return { rows, letters };
}
