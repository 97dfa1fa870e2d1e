import { type Meaning, notUnderstood } from "./grammar";

/** "布防" is often heard as "不防" or the like, which forbids nothing. */
const FORBIDS = /[别別没沒勿]|不(?![防妨放房])|\b(?:[a-z]+n['’]t|dont|(?:can)?not|never)\b/i;

const words = (text: string): string[] => text.toLowerCase().match(/[a-z0-9'’]+|[\u4e00-\u9fa5?？]/g) ?? [];

/** Whether a guess is this sentence but for its names, which are often heard as other words of the same sound. */
function isLike({ text, semantic }: Meaning, guess: string): boolean {
  const names = semantic![0]!.slots.filter(({ name }) => name.startsWith("name_")).map(({ value }) => value);
  const name = names.join("").toLowerCase();
  const other = words(guess);
  const own = words(text);
  return own.length === other.length && own.every((word, place) => word === other[place] || name.includes(word));
}

/** What was said, by the guesses of a recogniser, the best first. Nothing is done that one of them forbids. */
export function interpretTranscripts(guesses: string[], understand: (sentence: string) => Meaning): Meaning {
  const [best = ""] = guesses;
  const meant = guesses.map(understand).find((meaning) => meaning.rc === 0 && isLike(meaning, best));
  const isForbidden = guesses.some((guess) => FORBIDS.test(guess) && meant && !isLike(meant, guess));
  return meant && !isForbidden ? meant : notUnderstood(best);
}
