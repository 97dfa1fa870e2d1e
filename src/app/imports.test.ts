import { spawnSync } from "node:child_process";
import { copyFileSync, mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join, resolve } from "node:path";
import { expect, test } from "vitest";

/** The layers, top first. Folders of the same layer may import each other. */
const LAYERS = [
  ["pages"],
  ["automation"],
  ["widgets"],
  ["catalogue"],
  ["communication"],
  ["model"],
  ["look", "navigation", "picture", "translation"],
  ["platform"],
  ["base"],
];

type Case = [file: string, name: string, isAllowed: boolean];

const between = LAYERS.flatMap((row, layer) =>
  row.flatMap((folder) => [
    [`${folder}/room/a.ts`, "#app/start", false] as Case,
    ...LAYERS.flatMap((others, other) =>
      others
        .filter((name) => name !== folder)
        .flatMap((name): Case[] => [
          [`${folder}/room/a.ts`, `#app/${name}/x`, other >= layer],
          // Pages import from other folders by `#app/…` only.
          [`${folder}/a.ts`, `../${name}/x`, other >= layer && folder !== "pages"],
        ]),
    ),
  ]),
);

const within: Case[] = [
  ["communication/rest/a.ts", "../requests/x", false],
  ["communication/requests/a.ts", "../sync/x", false],
  ["communication/sync/intercom/a.ts", "../../command/x", false],
  ["communication/command/a.ts", "../sync/x", true],
  ["widgets/lists/a.ts", "#app/base/DeviceType", false],
  ...["home/sort/a.ts", "music/lists/a.ts", "device/lamp/a.ts"].flatMap((page): Case[] => [
    [`pages/${page}`, "./x", true],
    [`pages/${page}`, "../other/x", false],
    [`pages/${page}`, "../../wing/other/x", false],
    [`pages/${page}`, "#app/pages/wing/other/x", false],
    [`pages/${page}`, "#app/pages/wing/other/openX", true],
    [`pages/${page}`, "#app/pages/wing/x", true],
    [`pages/${page}`, "#app/pages/home/card/x", true],
    [`pages/${page}`, "#app/base/DeviceType", false],
  ]),
];

test("the linter allows imports only from lower layers, and only shared parts of other features", () => {
  const folders = readdirSync("src/app", { withFileTypes: true }).filter((entry) => entry.isDirectory());
  expect(folders.map(({ name }) => name).sort()).toEqual([...LAYERS.flat(), "testing"].sort());

  const cases = new Map<string, Case[]>();
  for (const row of [...between, ...within]) cases.set(row[0], [...(cases.get(row[0]) ?? []), row]);
  const directory = mkdtempSync(join(tmpdir(), "imports-"));
  try {
    copyFileSync("biome.imports.json", join(directory, "biome.json"));
    for (const [file, rows] of cases) {
      mkdirSync(join(directory, "src/app", dirname(file)), { recursive: true });
      writeFileSync(join(directory, "src/app", file), rows.map(([, name]) => `import "${name}";\n`).join(""));
    }
    const options = ["lint", "--only=style/noRestrictedImports", "--reporter=github", "--max-diagnostics=none"];
    const { stdout } = spawnSync(resolve("node_modules/.bin/biome"), options, { cwd: directory, encoding: "utf8" });
    const rejected = Array.from(
      stdout.matchAll(/src\/app\/([^,]+),line=(\d+)/g),
      ([, file = "", line]) => cases.get(file)?.[Number(line) - 1],
    );
    const expected = [...cases.values()].flat().filter(([, , isAllowed]) => !isAllowed);
    expect(rejected.map(String).sort()).toEqual(expected.map(String).sort());
  } finally {
    rmSync(directory, { recursive: true });
  }
});
