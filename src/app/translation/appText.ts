import { localeTag } from "#app/platform/phone";

type Table = ReadonlyMap<string, string>;
type Column = "en" | "hant";

/** Locales that have translations. All others show the texts as written, in simplified Chinese. */
const COLUMNS: Record<string, Column> = {
  en: "en",
  "zh-Hant": "hant",
  "zh-HK": "hant",
  "zh-MO": "hant",
  "zh-TW": "hant",
};

let table: Table = new Map();

/** Returns the column for a locale tag. Tries the whole tag first, then removes its last parts one by one. */
function columnFor(tag: string): Column | undefined {
  const parts = tag.split("-");
  const candidates = parts.map((_, cut) => parts.slice(0, parts.length - cut).join("-"));
  return COLUMNS[candidates.find((candidate) => candidate in COLUMNS) ?? ""];
}

/**
 * Loads the translations for the phone's language. Must finish before other modules load, because they build their
 * labels then.
 */
export async function loadTranslations(tag = localeTag()): Promise<void> {
  const column = columnFor(tag);
  const texts =
    column === "en"
      ? (await import("virtual:texts/en")).default
      : column === "hant"
        ? (await import("virtual:texts/hant")).default
        : {};
  table = new Map(Object.entries(texts));
}

/** Translates a whole text to the phone's language. Returns it unchanged if there is no translation. */
export function appText(text: unknown): string {
  const key = String(text);
  return table.get(key) ?? key;
}

/**
 * Translates a word that has another meaning in this context: "curtain: 开" has its own entry. Falls back to `appText`.
 */
export const textInContext = (topic: string, text: string): string => table.get(`${topic}: ${text}`) ?? appText(text);

export const isEng = (): boolean => appText("英文") === "Eng";
export const isChTra = (): boolean => appText("繁体") === "繁體";
export const isCh = isChTra;
