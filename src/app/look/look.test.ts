import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";

const files = readdirSync("src/app", { recursive: true, encoding: "utf8" }).filter((file) => file.endsWith(".css"));
const sheets = files.map((file): [string, string] => [
  file,
  readFileSync(`src/app/${file}`, "utf8").replace(/\/\*.*?\*\//gs, ""),
]);
const isShared = (file: string) => file.startsWith("look/");

/** What stands before each outermost block. */
function heads(css: string): string[] {
  const found: string[] = [];
  let depth = 0;
  for (const [, text, sign] of css.matchAll(/([^{};]*)([{};])/g)) {
    if (sign === "{" && depth++ === 0) found.push(text!.trim());
    if (sign === "}") depth--;
  }
  return found;
}

test("sheets pile up as pages open, so each keeps to roots of its own, and widgets give way to pages", () => {
  const shared = sheets.flatMap(([file, css]) =>
    isShared(file) ? [...css.matchAll(/\.[a-z]\w*/gi)].map(([name]) => name) : [],
  );
  const roots = sheets.flatMap(([file, css]) => {
    if (isShared(file)) return [];
    const layered = /^\s*@layer look \{(.*)\}\s*$/s.exec(css)?.[1];
    expect([file, layered !== undefined]).toEqual([file, file.startsWith("widgets/")]);
    return heads(layered ?? css);
  });
  expect(roots.length).toBeGreaterThan(30);
  expect(roots.filter((root) => !/^(\.\w+|@keyframes \w+)$/.test(root))).toEqual([]);
  expect(roots.filter((root, place) => roots.indexOf(root) !== place || shared.includes(root))).toEqual([]);
});
