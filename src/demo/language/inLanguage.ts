import { englishWords } from "./englishWords";

let isEnglish = false;

/** Sets the demo home's language by a locale: Chinese, which is the default, or otherwise English. */
export const setDemoLanguage = (locale: string): void => {
  isEnglish = !locale.startsWith("zh");
};

const knownWords = new RegExp(
  Object.keys(englishWords)
    .toSorted((a, b) => b.length - a.length)
    .join("|"),
  "g",
);

/** Translates each sequence of Chinese characters, and separates it from the text next to it. */
const translated = (text: string): string =>
  text
    .replace(/WiFi(?=\p{Script=Han})/gu, "Wi-Fi")
    .replace(/(\w?)(\p{Script=Han}+)(?=(\w?))/gu, (_, before, chinese, after) => {
      const english = chinese.replace(knownWords, (word: string) => ` ${englishWords[word]}`).trim();
      return (before ? `${before} ${english}` : english[0].toUpperCase() + english.slice(1)) + (after && " ");
    });

/** Returns the English name that `names` has for a Chinese one. A number at its end may be left out there. */
function nameIn(names: Record<string, string>, alias: string): string | undefined {
  const [, name, number] = /^(.+?) ?(\d*)$/.exec(alias) ?? [];
  return names[alias] ?? (names[name] && `${names[name]} ${number}`);
}

/** Translates a string, or all strings in a record. `names` has English names for whole aliases. */
export const inLanguage = <T>(content: T, names: Record<string, string> = {}): T =>
  isEnglish
    ? JSON.parse(JSON.stringify(content), (field, value) => {
        if (typeof value !== "string") return value;
        return (field === "alias" && nameIn(names, value)) || translated(value);
      })
    : content;

/** For texts that can't be translated word by word. */
export const inCurrentLanguage = <T>(chinese: T, english: T): T => (isEnglish ? english : chinese);
