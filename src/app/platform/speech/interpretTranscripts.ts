import { type Meaning, notUnderstoodResult } from "./grammar";

/** Matches a negation, but not "不防" and similar words: "布防" (arm) is often recognized as one of them. */
const NEGATION = /[别別没沒勿]|不(?![防妨放房])|\b(?:[a-z]+n['’]t|dont|(?:can)?not|never)\b/i;

const words = (text: string): string[] => text.toLowerCase().match(/[a-z0-9'’]+|[\u4e00-\u9fa5?？]/g) ?? [];

/** Returns whether a guess is the same sentence, except for its names: these are often recognized as similar words. */
function isLike({ text, semantic }: Meaning, guess: string): boolean {
  const names = semantic![0]!.slots.filter(({ name }) => name.startsWith("name_")).map(({ value }) => value);
  const name = names.join("").toLowerCase();
  const guessWords = words(guess);
  const textWords = words(text);
  return (
    textWords.length === guessWords.length &&
    textWords.every((word, index) => word === guessWords[index] || name.includes(word))
  );
}

/**
 * Returns the most likely meaning. `guesses` are the recognized sentences, best first. If one of them contains a
 * negation outside the names, the result is "not understood", so that no forbidden command is executed.
 */
export function interpretTranscripts(guesses: string[], understand: (sentence: string) => Meaning): Meaning {
  const [best = ""] = guesses;
  const match = guesses.map(understand).find((meaning) => meaning.rc === 0 && isLike(meaning, best));
  const isNegated = guesses.some((guess) => NEGATION.test(guess) && match && !isLike(match, guess));
  return match && !isNegated ? match : notUnderstoodResult(best);
}
