/** Characters that have a special meaning outside quotes. */
const SPECIAL = /[;&|<>()$`*?[\]#~{}!\n]/;

/** Splits a command line into words, as a shell does. Returns `undefined` if it isn't a single plain command. */
export function splitCommand(line: string): string[] | undefined {
  const words: string[] = [];
  let word: string | undefined;
  for (let at = 0; at < line.length; at++) {
    const sign = line[at];
    if (sign === "'" || sign === '"') {
      const end = line.indexOf(sign, at + 1);
      const quoted = line.slice(at + 1, end);
      if (end < 0 || (sign === '"' && /[$`\\]/.test(quoted))) return undefined;
      word = (word ?? "") + quoted;
      at = end;
    } else if (sign === " " || sign === "\t") {
      if (word !== undefined) words.push(word);
      word = undefined;
    } else if (SPECIAL.test(sign)) {
      return undefined;
    } else {
      if (sign === "\\") at++;
      word = (word ?? "") + (line[at] ?? "");
    }
  }
  return word === undefined ? words : [...words, word];
}
