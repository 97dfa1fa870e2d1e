// @vitest-environment happy-dom
import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { deviceTypeObjMap, vdeviceTypeObjMap } from "#app/catalogue/deviceTypes";
import { actionForms, controlViews, pages, settingsViews, triggerPickers } from "./screenRegistries";

import.meta.glob("../pages/**/screens.ts", { eager: true });

/** The registries, by the role of their screens. Add a role together with its first screen. */
const REGISTRIES: Record<string, { has(name: string): boolean }> = {
  pages,
  controlViews,
  configComponent: settingsViews,
  actionComponent: actionForms,
  triggerComponent: triggerPickers,
};

type Named = [role: string, name: string];

/** Finds screen names in a descriptor: fields ending with "component". The field is the role, except `component`. */
function namedByKind(block: object, tap: string | undefined): Named[] {
  return Object.entries(block).flatMap(([member, value]): Named[] => {
    if (typeof value === "object" && value !== null) return namedByKind(value, tap);
    if (typeof value !== "string" || !/component$/i.test(member)) return [];
    if (member !== "component") return [[member, value]];
    // A tap opens the edit page instead.
    return tap === "edit" ? [] : [[tap === "page" ? "pages" : "controlViews", value]];
  });
}

/** Finds the names of pages in code, also both names of a conditional expression. */
const namedByCode = (code: string): Named[] =>
  [...code.matchAll(/\b(?:component:|pages\.prepare\()([^,;{}]*)/g)].flatMap(([, value = ""]) =>
    Array.from(value.matchAll(/"(\w+)"/g), ([, name = ""]): Named => ["pages", name]),
  );

test("every screen name in descriptors and code is registered", () => {
  const kinds = [...deviceTypeObjMap.values(), ...vdeviceTypeObjMap.values()].flat();
  const files = readdirSync("src/app", { recursive: true, encoding: "utf8" });
  const code = files.filter((name) => /^(?!catalogue).*(?<!\.test)\.tsx?$/.test(name));
  const named = [
    ...kinds.flatMap((info) => namedByKind(info, info.tap)),
    ...code.flatMap((name) => namedByCode(readFileSync(`src/app/${name}`, "utf8"))),
  ];
  const missing = named.filter(([role, name]) => !REGISTRIES[role]?.has(name)).map((screen) => screen.join(" "));
  expect([...new Set(missing)]).toEqual([]);
});
