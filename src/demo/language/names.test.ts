// @vitest-environment happy-dom
import { afterAll, afterEach, beforeEach, describe, expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { getInfraredTransponderObj } from "#app/catalogue/virtualKinds";
import { deviceNameErrors } from "#app/pages/adding/form/deviceNameErrors";
import { nameOfType } from "#app/pages/adding/form/nameOfType";
import { DEFAULT_ENERGY_CLASSES } from "#app/pages/adding/meters/AddPLC";
import { loadTranslations, textInContext } from "#app/translation/appText";
import { sceneTextArrayLcd } from "#app/translation/SceneText";
import { getBytes } from "#app/widgets/inputs/getBytes";
import { nameLimits } from "#app/widgets/inputs/nameLimits";
import { type NameRule, nameError, nameRules, shortenName } from "#app/widgets/inputs/nameRules";
import { deviceKinds } from "../devices/deviceKinds";
import { buildHouse } from "../house/buildHouse";
import { demoHouse } from "../house/demoHouse";
import { showcaseHouse } from "../house/showcaseHouse";
import { inLanguage, setDemoLanguage } from "./inLanguage";

/** Returns all records at any depth that have this field. */
function named(record: unknown, member: string): Fields[] {
  if (typeof record !== "object" || record === null) return [];
  const below = Object.values(record).flatMap((value) => named(value, member));
  return member in record ? [record as Fields, ...below] : below;
}

const tooLong = (names: unknown[], limit: number) => names.filter((name) => getBytes(String(name)) > limit);
const rejectedNames = (names: unknown[], rule: NameRule) =>
  names.filter((name) => name && nameError(rule, String(name)));

/** Returns the rule for the names of a panel's keys, by the format of the panel's configuration. */
function keyRule(configuration: Fields): NameRule {
  if ("screenList" in configuration) return { none: "", limit: nameLimits.lcdKey };
  if ("configList" in configuration) return nameRules.stemKey;
  const isMultifunction = /"screen_name":"(场景|灯光)"/.test(JSON.stringify(configuration));
  return isMultifunction ? nameRules.multifunctionKey : nameRules.terminalKey;
}

describe.each(["zh-CN", "en-US"])("in %s", (language) => {
  beforeEach(async () => {
    setDemoLanguage(language);
    await loadTranslations(language);
  });
  afterEach(() => setDemoLanguage("zh-CN"));
  afterAll(() => loadTranslations("zh-CN"));

  test.each([
    ["default", demoHouse],
    ["showcase", showcaseHouse],
  ])("the editors accept every name in the %s house", (_, plan) => {
    const house = buildHouse(plan);
    const scenes = [...house.scenes.values()];
    const isLinkage = (scene: Fields) => scene["flag"] === 1;
    const aliases = (records: Iterable<Fields>) => [...records].map(({ alias }) => alias);
    const devices = [house.devices, house.gateways, house.intercoms].flatMap((map) => [...map.values()]);
    expect([
      tooLong(aliases(scenes.filter((scene) => !isLinkage(scene))), nameLimits.scene),
      tooLong(aliases(scenes.filter(isLinkage)), nameLimits.linkage),
      tooLong(aliases(house.zones.values() as Iterable<Fields>), nameLimits.zone),
      tooLong(
        [...house.rooms.values()].map(({ roomName }) => roomName),
        nameLimits.room,
      ),
      tooLong(
        named(
          devices.map(({ record }) => record),
          "alias",
        ).map(({ alias }) => alias),
        nameLimits.device,
      ),
      tooLong(house.energyClasses, nameLimits.energyClass),
    ]).toEqual([[], [], [], [], [], []]);
    const keys = devices.flatMap(({ state: { configuration } }) =>
      rejectedNames(
        named(configuration, "button_name").map((key) => key["button_name"]),
        keyRule(configuration),
      ),
    );
    expect(keys).toEqual([]);
  });

  test("names that the app suggests can be saved", () => {
    const types = Object.values(deviceKinds).map(({ typeName }) =>
      nameOfType(inLanguage(typeName).replaceAll(" ", "\u00a0")),
    );
    expect(types.filter((name) => deviceNameErrors(name).some(Boolean) || name.includes("\u00a0"))).toEqual([]);
    const classes = DEFAULT_ENERGY_CLASSES.map((name) => textInContext("energy", name).trim());
    expect(tooLong(classes, nameLimits.newEnergyClass)).toEqual([]);
    expect(tooLong([textInContext("room", "客厅1")], nameLimits.typedRoom)).toEqual([]);
    const aliases = [1, 2, 3, 4, 5, 6].map((channel) => getInfraredTransponderObj(channel, 1).alias);
    expect(aliases.filter((alias) => alias !== alias.trim())).toEqual([]);
    const given = sceneTextArrayLcd.map((name) => shortenName(nameRules.multifunctionKey, name));
    expect(
      rejectedNames(
        given.map((name) => name || "-"),
        nameRules.multifunctionKey,
      ),
    ).toEqual([]);
  });
});

test.each([
  ["Network thermostat", nameRules.terminalKey, "Network"],
  ["Garden message", nameRules.terminalKey, "Garden"],
  ["Sofa lamp", nameRules.sevenInchDevice, "Sofa lamp"],
  ["客厅（左）吊灯", nameRules.terminalKey, "客厅左吊"],
  ["窗帘暂停", nameRules.multifunctionKey, "窗帘"],
])("%s is shortened to the whole words that fit", (name, rule, proposed) => {
  expect(shortenName(rule, name)).toBe(proposed);
});
