/** Characters that have a special meaning outside quotes. */
const SPECIAL = /[;&|<>()$`*?[\]#~{}!\n]/;

/** Splits a command line into words, as a shell does. Returns `undefined` if it isn't a single plain command. */
export function splitCommand(line: string): string[] | undefined {
  const words: string[] = [];
  let word: string | undefined;
  for (let index = 0; index < line.length; index++) {
    const character = line[index];
    if (character === "'" || character === '"') {
      const end = line.indexOf(character, index + 1);
      const quoted = line.slice(index + 1, end);
      if (end < 0 || (character === '"' && /[$`\\]/.test(quoted))) return undefined;
      word = (word ?? "") + quoted;
      index = end;
    } else if (character === " " || character === "\t") {
      if (word !== undefined) words.push(word);
      word = undefined;
    } else if (SPECIAL.test(character)) {
      return undefined;
    } else {
      if (character === "\\") index++;
      word = (word ?? "") + (line[index] ?? "");
    }
  }
  return word === undefined ? words : [...words, word];
}
