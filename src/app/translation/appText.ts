import { localeTag } from "#app/platform/phone";

type Table = ReadonlyMap<string, string>;
type Column = "en" | "hant";

/** Locales with a table of their own; the rest shows the texts as written. */
const COLUMNS: Record<string, Column> = {
  en: "en",
  "zh-Hant": "hant",
  "zh-HK": "hant",
  "zh-MO": "hant",
  "zh-TW": "hant",
};

let table: Table = new Map();

/** The column for a phone's locale tag: the tag itself, then with fewer parts. */
function columnFor(tag: string): Column | undefined {
  const parts = tag.split("-");
  const candidates = parts.map((_, cut) => parts.slice(0, parts.length - cut).join("-"));
  return COLUMNS[candidates.find((candidate) => candidate in COLUMNS) ?? ""];
}

/** Chooses the table for the phone's language, once, before any module builds its labels. */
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

/** The text in the phone's language, looked up whole; one without a translation comes back unchanged. */
export function appText(text: unknown): string {
  const key = String(text);
  return table.get(key) ?? key;
}

/** The same for a word that some language renders otherwise for this topic: "curtain: 开" has a line of its own. */
export const textAbout = (topic: string, text: string): string => table.get(`${topic}: ${text}`) ?? appText(text);

export const isEng = (): boolean => appText("英文") === "Eng";
export const isChTra = (): boolean => appText("繁体") === "繁體";
export const isCh = isChTra;
