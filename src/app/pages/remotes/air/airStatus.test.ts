import { expect, test } from "vitest";
import { airKeyCommand, INITIAL_AIR_STATUS, parseAirStatus, type RequestedAirStatus } from "./airStatus";

const ON = { ...INITIAL_AIR_STATUS, acPower: 0 };

test.each<[name: string, now: RequestedAirStatus, wish: RequestedAirStatus, keyCode: number, changeWindDir: 0 | 1]>([
  ["off", {}, { acPower: 1 }, 0, 0],
  ["on", { acPower: 1 }, { acPower: 0 }, 0, 0],
  ["dry", {}, { acMode: 4 }, 1, 0],
  ["speed", {}, { acWindSpeed: 3 }, 9, 0],
  ["another swing", {}, { acWindDir: 1 }, 10, 1],
  ["the same swing", {}, { acWindDir: 0 }, 10, 0],
  ["warmer", {}, { acMode: 0, acTemp: 5 }, 2, 0],
  ["the same temperature", {}, { acMode: 0, acTemp: 4 }, 2, 0],
  ["cooler", {}, { acMode: 0, acTemp: 0 }, 3, 0],
  ["cooler, in another mode", { acMode: 4 }, { acMode: 1, acTemp: 0 }, 1, 0],
])("a button sends the complete state with its code: %s", (_, now, wish, keyCode, changeWindDir) => {
  const state = { ...ON, ...now };
  expect(airKeyCommand(state, wish)).toEqual({ acStatus: { ...state, ...wish }, keyCode, changeWindDir });
});

test("while the air conditioner is off, only the power button works", () => {
  for (const wish of [{ acMode: 4 }, { acWindDir: 1 }, { acMode: 0, acTemp: 4 }])
    expect(airKeyCommand(INITIAL_AIR_STATUS, wish)).toBeUndefined();
});

test.each([
  ['{"acPower":"0","acMode":1,"acTemp":10,"acWindSpeed":0,"acWindDir":1}', [0, 1, 10, 0, 1]],
  ['{"acPower":0,"acMode":3,"acTemp":null}', [0, 3, 4, 1, 0]],
  ["", undefined],
  ["null", undefined],
  [undefined, undefined],
])("parses the stored state %s", (text, values) => {
  const kept = parseAirStatus(text);
  expect(kept && [kept.acPower, kept.acMode, kept.acTemp, kept.acWindSpeed, kept.acWindDir]).toEqual(values);
});
