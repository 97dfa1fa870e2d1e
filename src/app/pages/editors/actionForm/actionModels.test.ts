import { expect, test } from "vitest";
import type { Fields, HomeRecord } from "#app/base/records";
import { doubleCurtainObj } from "#app/catalogue/kinds/curtains";
import { openingAction, tracksAction } from "./curtainActions";
import { colorLampAction, dimmerAction } from "./lampActions";
import { freshAirAction, heatingAction } from "./levelActions";

const lamp: HomeRecord = { deviceKey: "D" };
const channel: HomeRecord = { vdeviceId: 7, masterDeviceKey: "D", channel: "2" };
const twoTracks: HomeRecord = { deviceKey: "D", attachInfo: doubleCurtainObj };

const CHOOSE = "请选择一个状态";
const red = { type: 2, color: "640101", diming: 40, switch_ch1: true };
const picked = { color: "ff0202", light: 40 };
const tracks = (one: string, two: string) => ({
  curtain_ch1_operation: one,
  curtain_ch1_time: 60,
  curtain_ch2_operation: two,
  curtain_ch2_time: 60,
});

const dim = (action: Fields | undefined, device = lamp) => dimmerAction.open(action, device);
const color = colorLampAction.open;
const curtain = openingAction.open;
const track = (action: Fields | undefined, at: number, row: number) => tracksAction.choose(action, twoTracks, at, row);

test.each<[what: string, result: Fields | string, expected: Fields | string]>([
  ["a lamp without a selection", dimmerAction.result(dim(undefined), lamp), CHOOSE],
  [
    "a lamp with its stored action",
    dimmerAction.result(dim({ switch_ch1: true, diming: 39.6 }), lamp),
    { type: 1, switch_ch1: true, diming: 40 },
  ],
  [
    "a lamp stored as on without a brightness",
    dimmerAction.result(dim({ switch_ch1: true }), lamp),
    { type: 1, switch_ch1: true, diming: 100 },
  ],
  ["a lamp dimmed to 0", dimmerAction.result(dimmerAction.dim(0), lamp), { type: 1, switch_ch1: false, diming: 0 }],
  [
    "a lamp switched on",
    dimmerAction.result(dimmerAction.switch(true), lamp),
    { type: 1, switch_ch1: true, diming: 100 },
  ],
  [
    "the second channel with its stored action",
    dimmerAction.result(dim({ ch: 2, diming_target_ch2: 40 }, channel), channel),
    { type: 9, ch: 2, diming_target_ch2: 40 },
  ],
  [
    "a channel that is off",
    dimmerAction.result(dim({ diming_target_ch2: 0 }, channel), channel),
    { type: 9, ch: 2, diming_target_ch2: 0 },
  ],

  ["a color lamp without a selection", colorLampAction.result(color(undefined)), CHOOSE],
  ["a color lamp with only a color", colorLampAction.result(colorLampAction.pick(color(undefined), picked)), CHOOSE],
  ["a stored color that the picker can't show exactly", colorLampAction.result(color(red)), red],
  [
    "a color lamp with another brightness",
    colorLampAction.result(colorLampAction.pick(color(red), { ...picked, light: 7 })),
    { ...red, diming: 7 },
  ],
  [
    "a color lamp with another color",
    colorLampAction.result(colorLampAction.pick(color(red), { color: "FF8000", light: 40 })),
    { ...red, color: "643200" },
  ],
  [
    "a color lamp dimmed to 0",
    colorLampAction.result(colorLampAction.pick(color(red), { ...picked, light: 0 })),
    { ...red, diming: 0, switch_ch1: false },
  ],
  [
    "a color lamp dimmed to 0 and back in one drag",
    colorLampAction.result(
      [0, 60].reduce((choice, light) => colorLampAction.pick(choice, { ...picked, light }), color(red)),
    ),
    { ...red, diming: 60 },
  ],
  [
    "a color lamp switched on without a brightness",
    colorLampAction.result(colorLampAction.switch(color({ ...red, diming: 0, switch_ch1: false }), true)),
    { ...red, diming: 50 },
  ],

  ["a curtain without a selection", openingAction.result(curtain()), CHOOSE],
  [
    "a curtain with an opening percentage",
    openingAction.result(curtain({ curtain_percent: 37 })),
    { type: 8, curtain_percent: 37 },
  ],
  [
    "a curtain that stops",
    openingAction.result(curtain({ curtain_operation: "stop" })),
    { type: 8, curtain_operation: "stop" },
  ],
  [
    "a curtain stored with the operation to close",
    openingAction.result(curtain({ curtain_operation: "off" })),
    { type: 8, curtain_percent: 0 },
  ],
  [
    "a curtain changed from stop to open",
    openingAction.result(openingAction.choose(curtain({ curtain_operation: "stop" }), 0)),
    { type: 8, curtain_percent: 100 },
  ],

  ["two tracks without a selection", tracksAction.result(undefined), "请选择正确的状态"],
  ["two tracks with their stored action", tracksAction.result(tracks("off", "on")), tracks("off", "on")],
  [
    "one of two tracks changed, the other unchanged",
    track(tracks("off", "on"), 1, 2),
    { ...tracks("off", "stop"), type: 3, message: "2路暂停" },
  ],
  [
    "one of two tracks changed, the other without an action",
    track({ curtain_ch1_operation: "off" }, 0, 2),
    { type: 3, curtain_ch1_operation: "stop", curtain_ch1_time: 60, message: "1路暂停" },
  ],
  ["the first selection for two tracks", track(undefined, 0, 1), { ...tracks("off", "on"), type: 3, message: "1路关" }],

  [
    "heating without a temperature",
    heatingAction.result(heatingAction.open({ power_on: true })),
    { type: 7, power_on: true, temperature: 25 },
  ],
  [
    "heating above the maximum temperature",
    heatingAction.result(heatingAction.open({ temperature: "40" })),
    { type: 7, power_on: false, temperature: 35 },
  ],
  [
    "heating with another temperature while off",
    heatingAction.result(heatingAction.setLevel(heatingAction.open(), 18)),
    { type: 7, power_on: false, temperature: 18 },
  ],
  [
    "fresh air switched on by its level",
    freshAirAction.result(freshAirAction.setLevel(freshAirAction.open(), 3)),
    { type: 12, power_on: true, wind_size: 3 },
  ],
  [
    "fresh air set to level 0",
    freshAirAction.result(freshAirAction.setLevel({ isOn: true, level: 3 }, 0)),
    { type: 12, power_on: true, wind_size: 0 },
  ],
  [
    "fresh air that is off",
    freshAirAction.result(freshAirAction.open({ wind_size: 3 })),
    { type: 12, power_on: false, wind_size: 0 },
  ],
])("returns the action or error message for %s", (_what, result, expected) => expect(result).toEqual(expected));

test("returns the selected row of a curtain's action", () => {
  const openings = [
    { curtain_percent: 100 },
    { curtain_percent: 0 },
    { curtain_operation: "stop" },
    { curtain_percent: 37 },
  ];
  expect([...openings, undefined].map((action) => openingAction.rowOf(curtain(action)))).toEqual([0, 1, 2, -1, -1]);
  const rows = (action?: Fields) => [0, 1].map((at) => tracksAction.rowOf(action, twoTracks, at));
  expect([rows(tracks("stop", "off")), rows({}), rows()]).toEqual([
    [2, 1],
    [-1, -1],
    [-1, -1],
  ]);
});
