// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { DeviceRecord, Fields, VdeviceRecord } from "#app/base/records";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { AppData } from "#app/model/AppData";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { press, pressedButtons, readingValues, toasts } from "#app/testing/page";
import { VRVAirControl } from "./VRVAirControl";

vi.mock(import("#app/communication/command/Mqtt"));
beforeEach(() => {
  vi.resetAllMocks();
  AppData.vDeviceMap.clear();
});

/** States of the units in a master's report. The first unit is at address 1 of outdoor unit 1, and so on. */
type Reported = (Fields | undefined)[];
const master: DeviceRecord = { deviceKey: "M", gatewayDeviceKey: "G" };
function report(...entries: Reported): void {
  const slave_status = entries.flatMap((entry, index) =>
    entry ? [{ slave_addr: index + 1, slave_outdoor_addr: 1, ...entry }] : [],
  );
  master.stateInfo = JSON.stringify({ function: { slave_status } });
}

const cold = { slave_switch: true, slave_mode: "cold" };
const heat = { slave_switch: true, slave_mode: "heat" };

/** Renders the control view of the first unit. The other units are called A, B and C. */
function open(...entries: Reported): void {
  report(...entries);
  for (const [index, alias] of ["书房", "A", "B", "C"].entries()) {
    const channel = String(index + 1);
    const unit = { vdeviceId: channel, masterDeviceKey: "M", channel, outdoorAddr: 1, alias, deviceInfo: master };
    AppData.vDeviceMap.set(channel, unit);
  }
  const data = AppData.vDeviceMap.get("1")!;
  render(<VRVAirControl {...({ data } as ControlViewProps<VdeviceRecord>)} />);
}
/** Returns the written entries. Each command contains one complete entry. */
const written = () =>
  vi.mocked(publishWithResult).mock.calls.map(([gateway, device, cmd, { slave_status }]) => {
    expect([gateway, device, cmd, slave_status.length]).toEqual(["G", "M", "write", 1]);
    return slave_status[0];
  });

const untold = {
  slave_outdoor_addr: 1,
  slave_addr: 1,
  slave_switch: false,
  slave_mode: "wind",
  slave_speed: "low",
  slave_temperature: 25,
};

test.each<[string, Fields | undefined, shown: string[], change: string[], Fields]>([
  ["has reported nothing", undefined, ["通风", "低速", "25℃"], ["开关"], { slave_switch: true }],
  [
    "has only reported its switch",
    { slave_switch: true, slave_speed: null },
    ["通风", "低速", "25℃"],
    ["上升"],
    { slave_switch: true, slave_temperature: 26 },
  ],
  ["is off", { slave_mode: "dry" }, ["除湿", "低速", "25℃"], ["模式", "制冷"], { slave_mode: "cold" }],
  ["cools", cold, ["制冷", "低速", "25℃"], ["风速", "高速"], { ...cold, slave_speed: "high" }],
])("a command to a unit that %s contains its complete entry", (_, entry, shown, change, changes) => {
  open(entry);
  expect(readingValues()).toEqual(shown);
  for (const name of change) press(name);
  expect(written()).toEqual([{ ...untold, ...changes }]);
  expect(readingValues(), "before the master reports").toEqual(shown);
});

test.each<[reported: number, button: string, sent?: number, told?: string]>([
  [30, "上升", undefined, "已经是最高温度"],
  [16, "下降", undefined, "已经是最低温度"],
  [32, "上升", 30],
  [12, "下降", 16],
  [12, "上升", 16],
])("at %i ℃ the button %s sends %s and shows the toast %s", (slave_temperature, button, sent, toast) => {
  open({ slave_temperature });
  press(button);
  expect([written().map((entry) => entry["slave_temperature"]), toasts]).toEqual([
    sent ? [sent] : [],
    toast ? [toast] : [],
  ]);
});

test.each<[string, Reported, choice: string, reason: string]>([
  ["another unit cools", [undefined, cold], "制热", "A处于制冷状态，请关闭后，再选择制热"],
  ["two others cool", [undefined, cold, cold], "制热", "A和B处于制冷状态，请全部关闭后，再选择制热"],
  ["three others cool", [heat, cold, cold, cold], "制热", "A和B等处于制冷状态，请全部关闭后，再选择制热"],
  [
    "the unit itself and another one heat",
    [heat, undefined, heat],
    "制冷",
    "书房和B处于制热状态，请全部关闭后，再选择制冷",
  ],
])("a mode is blocked with a reason while %s", (_, entries, choice, reason) => {
  open(...entries);
  press("模式");
  const blocked = screen.getAllByRole("button").filter((button) => button.querySelector(".gone"));
  expect(blocked.map(({ textContent }) => textContent)).toEqual([choice + reason]);
  fireEvent.click(blocked[0]!);
  press("模式");
  report();
  press(new RegExp(`^${choice}`));
  const others = choice === "制热" ? "制冷" : "制热";
  expect(toasts).toEqual([reason, `存在其他设备处于${others}状态，请全部关闭后，再选择${choice}`]);
  expect(written()).toEqual([]);
});

test.each([
  ["模式", "除湿"],
  ["风速", "高速"],
])("the bottom sheet for %s marks the reported value %s", (button, value) => {
  open({ slave_mode: "dry", slave_speed: "high" });
  press(button);
  expect(pressedButtons()).toEqual([value]);
});

test("a mode that another unit has blocked since the list was opened is rejected", () => {
  open();
  press("模式");
  report(undefined, cold);
  press("制热");
  expect([toasts, written()]).toEqual([["A处于制冷状态，请关闭后，再选择制热"], []]);
});

test("a unit can't be switched on or off while another one runs in a conflicting mode", () => {
  open({ ...heat, slave_switch: false }, cold);
  press("开关");
  report(heat, cold);
  press("开关");
  expect([toasts, written()]).toEqual([Array(2).fill("A处于制冷状态，请切换模式后，再切换开关"), []]);
});
