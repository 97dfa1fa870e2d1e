import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { palette } from "./palette";

const files = readdirSync("src/app", { recursive: true, encoding: "utf8" });
const sheets = files
  .filter((file) => file.endsWith(".css"))
  .map((file): [string, string] => [file, readFileSync(`src/app/${file}`, "utf8").replace(/\/\*.*?\*\//gs, "")]);
const isShared = (file: string) => file.startsWith("look/");

/** Returns the selectors and at-rules of the top-level blocks. */
function topLevelSelectors(css: string): string[] {
  const selectors: string[] = [];
  let depth = 0;
  for (const [, text, bracket] of css.matchAll(/([^{};]*)([{};])/g)) {
    if (bracket === "{" && depth++ === 0) selectors.push(text!.trim());
    if (bracket === "}") depth--;
  }
  return selectors;
}

test("each stylesheet has its own root classes, and only those of widgets are in the layer look", () => {
  const shared = sheets.flatMap(([file, css]) =>
    isShared(file) ? [...css.matchAll(/\.[a-z]\w*/gi)].map(([name]) => name) : [],
  );
  const roots = sheets.flatMap(([file, css]) => {
    if (isShared(file)) return [];
    const layered = /^\s*@layer look \{(.*)\}\s*$/s.exec(css)?.[1];
    expect([file, layered !== undefined]).toEqual([file, file.startsWith("widgets/")]);
    return topLevelSelectors(layered ?? css);
  });
  expect(roots.length).toBeGreaterThan(30);
  expect(roots.filter((root) => !/^(\.\w+|@keyframes \w+)$/.test(root))).toEqual([]);
  expect(roots.filter((root, index) => roots.indexOf(root) !== index || shared.includes(root))).toEqual([]);
});

test("each custom property that is read is set by a stylesheet, the palette or the code", () => {
  const code = files.filter((file) => /\.tsx?$/.test(file)).map((file) => readFileSync(`src/app/${file}`, "utf8"));
  const css = sheets.map(([, css]) => css).join("");
  const findAll = (text: string, name: RegExp) => [...text.matchAll(name)].map(([, match]) => match!);
  const defined = new Set([
    ...Object.keys(palette),
    ...findAll(css, /--([\w-]+):/g),
    ...findAll(code.join(""), /"--([\w-]+)"/g),
  ]);
  expect(findAll(css + code.join(""), /var\(--([\w-]+)\)/g).filter((name) => !defined.has(name))).toEqual([]);
});
