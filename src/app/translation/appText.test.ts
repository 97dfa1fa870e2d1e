import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { appText, isCh, isChTra, isEng, loadTranslations, textInContext } from "./appText";

test.each([
  ["en-GB", "OK", "Eng", "繁体"],
  ["en", "OK", "Eng", "繁体"],
  ["zh-Hant-CN", "確定", "英文", "繁體"],
  ["zh-TW", "確定", "英文", "繁體"],
  ["zh-CN", "确定", "英文", "繁体"],
  ["zh-Hans-HK", "确定", "英文", "繁体"],
  ["fr-FR", "确定", "英文", "繁体"],
])("for the locale %s, `appText` translates 确定 to %s", async (tag, ok, english, traditional) => {
  await loadTranslations(tag);
  expect(["确定", "英文", "繁体"].map(appText)).toEqual([ok, english, traditional]);
  expect([isEng(), isChTra(), isCh()]).toEqual([english === "Eng", traditional === "繁體", traditional === "繁體"]);
});

test("looks up the whole text, including spaces and punctuation", async () => {
  await loadTranslations("en-US");
  const translated = ["个", "日", " 日", "其它场景", "  其它场景", "成功", "和", "设备", "个字母"].map(appText);
  expect(translated).toEqual(["", "DAY", "SUN", "Other", "  Other Scenes", " Success", " and ", " Device", " letters"]);
  expect(appText("请输入0.1 - 9.9的数字")).not.toMatch(/\p{Script=Han}/u);
  expect(["奶奶的灯", "constructor", 12, ""].map(appText)).toEqual(["奶奶的灯", "constructor", "12", ""]);
});

test("`textInContext` prefers the translation for the topic", async () => {
  await loadTranslations("en-US");
  expect(["开", "上升"].map((word) => [appText(word), textInContext("curtain", word)])).toEqual([
    ["On", "Open"],
    ["Up", "Up"],
  ]);
  await loadTranslations("zh-CN");
  expect(textInContext("curtain", "开")).toBe("开");
});

/** Returns the string literals inside `appText(…)`, including both branches of a conditional. */
function literals(code: string): string[] {
  const texts: string[] = [];
  for (const call of code.matchAll(/\bappText\(/g)) {
    const token = /("(?:[^"\\]|\\.)*"|'(?:[^'\\]|\\.)*'|`(?:[^`\\$]|\\.)*`)|[()]|[^"'`()]+|./gsy;
    token.lastIndex = call.index + call[0].length;
    for (let depth = 1; depth > 0; ) {
      const [text, literal] = token.exec(code) ?? [")"];
      if (text === "(") depth++;
      else if (text === ")") depth--;
      else if (literal)
        texts.push(JSON.parse(`"${literal.slice(1, -1).replace(/\\?"/g, '\\"').replaceAll("\n", "\\n")}"`));
    }
  }
  return texts;
}

type Table = Record<string, { en?: string; hant?: string }>;
const table: Table = JSON.parse(readFileSync("src/app/translation/texts.json", "utf8"));

test("every text inside `appText(…)` has an English and a traditional Chinese translation", () => {
  const files = readdirSync("src/app", { recursive: true, encoding: "utf8" });
  const shown = files
    .filter((name) => /(?<!\.test)\.tsx?$/.test(name))
    .flatMap((name) => literals(readFileSync(`src/app/${name}`, "utf8")));
  expect(shown.length).toBeGreaterThan(10);
  const texts = new Set(shown.filter((text) => /\P{ASCII}/u.test(text)));
  texts.delete("繁体");
  const lacking = (column: "en" | "hant") => [...texts].filter((text) => table[text]?.[column] === undefined);
  expect({ en: lacking("en"), hant: lacking("hant") }).toEqual({ en: [], hant: [] });
});

test("the entries of texts.json are sorted", () => {
  const misplaced = Object.keys(table).filter((text, at, all) => at > 0 && text < all[at - 1]!);
  expect(misplaced, "`npm run fix` puts them in their places").toEqual([]);
});
