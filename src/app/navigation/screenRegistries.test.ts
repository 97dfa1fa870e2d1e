// @vitest-environment happy-dom
import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { deviceTypeObjMap, vdeviceTypeObjMap } from "#app/catalogue/deviceTypes";
import { actionForms, controlViews, pages, settingsViews, triggerPickers } from "./screenRegistries";

import.meta.glob("../pages/**/screens.ts", { eager: true });

/** The registers, by the role of their screens. A role that has none yet gets its line with its first screen. */
const REGISTERS: Record<string, { has(name: string): boolean }> = {
  pages,
  controlViews,
  configComponent: settingsViews,
  actionComponent: actionForms,
  triggerComponent: triggerPickers,
};

type Named = [role: string, name: string];

/** Whatever a descriptor calls a component is a screen. Its role goes by that member, but for the one behind a tap. */
function namedByKind(block: object, tap: string | undefined): Named[] {
  return Object.entries(block).flatMap(([member, value]): Named[] => {
    if (typeof value === "object" && value !== null) return namedByKind(value, tap);
    if (typeof value !== "string" || !/component$/i.test(member)) return [];
    if (member !== "component") return [[member, value]];
    // A tap that opens the edit page shows no other.
    return tap === "edit" ? [] : [[tap === "page" ? "pages" : "controlViews", value]];
  });
}

/** The pages that code names, also those of a choice between two. */
const namedByCode = (code: string): Named[] =>
  [...code.matchAll(/\b(?:component:|pages\.prepare\()([^,;{}]*)/g)].flatMap(([, value = ""]) =>
    Array.from(value.matchAll(/"(\w+)"/g), ([, name = ""]): Named => ["pages", name]),
  );

test("every screen that is named is built", () => {
  const kinds = [...deviceTypeObjMap.values(), ...vdeviceTypeObjMap.values()].flat();
  const files = readdirSync("src/app", { recursive: true, encoding: "utf8" });
  const code = files.filter((name) => /^(?!catalogue).*(?<!\.test)\.tsx?$/.test(name));
  const named = [
    ...kinds.flatMap((info) => namedByKind(info, info.tap)),
    ...code.flatMap((name) => namedByCode(readFileSync(`src/app/${name}`, "utf8"))),
  ];
  const missing = named.filter(([role, name]) => !REGISTERS[role]?.has(name)).map((screen) => screen.join(" "));
  expect([...new Set(missing)]).toEqual([]);
});
