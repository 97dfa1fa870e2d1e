import { groupBy } from "#app/base/groupBy";
import type { City } from "#app/communication/requests/WeatherRequests";
import { appText } from "#app/translation/appText";

/** A row of the city list: the cities of the house and of the phone ("here"), a letter as heading, or a city. */
export type CityRow = { type: "here" } | { type: "letter"; letter: string } | { type: "city"; city: City };

/** Returns all rows, and for each letter the index of its heading. */
export function cityRows(cities: City[]): { rows: CityRow[]; letters: { letter: string; index: number }[] } {
  const citiesByLetter = groupBy(cities, ({ locationNameEng }) => locationNameEng?.charAt(0) || "#");
  const rows: CityRow[] = [{ type: "here" }];
  const letters = [{ letter: appText(" 当前"), index: 0 }];
  for (const letter of [...citiesByLetter.keys()].sort()) {
    letters.push({ letter, index: rows.length });
    rows.push({ type: "letter", letter });
    for (const city of citiesByLetter.get(letter)!) rows.push({ type: "city", city });
  }
  return { rows, letters };
}
