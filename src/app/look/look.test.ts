import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { palette } from "./palette";

const files = readdirSync("src/app", { recursive: true, encoding: "utf8" });
const sheets = files
  .filter((file) => file.endsWith(".css"))
  .map((file): [string, string] => [file, readFileSync(`src/app/${file}`, "utf8").replace(/\/\*.*?\*\//gs, "")]);
const isShared = (file: string) => file.startsWith("look/");

/** Returns the selectors and at-rules of the top-level blocks. */
function heads(css: string): string[] {
  const found: string[] = [];
  let depth = 0;
  for (const [, text, sign] of css.matchAll(/([^{};]*)([{};])/g)) {
    if (sign === "{" && depth++ === 0) found.push(text!.trim());
    if (sign === "}") depth--;
  }
  return found;
}

test("each stylesheet has its own root classes, and only those of widgets are in the layer look", () => {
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

test("each custom property that is read is set by a stylesheet, the palette or the code", () => {
  const code = files.filter((file) => /\.tsx?$/.test(file)).map((file) => readFileSync(`src/app/${file}`, "utf8"));
  const css = sheets.map(([, css]) => css).join("");
  const found = (text: string, name: RegExp) => [...text.matchAll(name)].map(([, found]) => found!);
  const given = new Set([
    ...Object.keys(palette),
    ...found(css, /--([\w-]+):/g),
    ...found(code.join(""), /"--([\w-]+)"/g),
  ]);
  expect(found(css + code.join(""), /var\(--([\w-]+)\)/g).filter((name) => !given.has(name))).toEqual([]);
});
