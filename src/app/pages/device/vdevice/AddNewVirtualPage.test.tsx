// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import { ScreenStack } from "#app/navigation/stack";
import { AddNewVirtualPage } from "./AddNewVirtualPage";
import { candidatesOf } from "./candidatesOf";
import type { VirtualConfigRow } from "./VirtualConfigRow";

afterEach(cleanup);

const taken = (...channels: number[]) => channels.map((channel) => ({ channel, type: 1 }));

test.each<[keyof typeof DeviceType, max: number, VirtualConfigRow[], offered: string]>([
  ["TYPE_FOUR_WAY_SWITCH", 4, taken(1, 3, 7), "2 灯2 1, 4 灯4 1"],
  ["TYPE_FOUR_WAY_SWITCH_CT", 4, taken(1, 2, 3), "4 灯4 32"],
  ["TYPE_INFRARED_TRANSPONDER", 6, taken(1, 4), "2 电视 11, 3 机顶盒 4, 5 普通红外 19, 6 投影仪 36"],
  ["TYPE_FLOOR_HEATING_CENTRALIZED_CONTROL", 2, [], "1 地暖1路 24, 2 地暖2路 24"],
  ["TYPE_GRADUAL_DIMMING_LAMP", 2, taken(2), "1 调光灯1路 40"],
  ["TYPE_INTERCOM_DNAKE", 0, taken(1, 2, 3, 4, 5), "6 紧急按钮 56, 7 水浸 57, 8 紧急绳索 58"],
])("lists the free channels of a %s", (kind, max, rows, offered) => {
  const candidates = candidatesOf(DeviceType[kind], max, "3", rows);
  expect(candidates.map(({ channel, alias, type }) => `${channel} ${alias} ${type}`).join(", ")).toBe(offered);
  expect(candidates.every(({ roomId, commonFlag }) => roomId === 3 && commonFlag === 1)).toBe(true);
});

test("a switched channel gets a load, and is added to the list", () => {
  const stack = new ScreenStack(() => undefined);
  const route = { name: "add", component: "add" };
  stack.push({ name: "edit", component: "edit" });
  stack.push(route);
  const list = taken(1);
  const callBack = vi.fn();
  render(
    <AddNewVirtualPage
      {...{ navigator: stack, route, selectDeviceList: list, callBack, maxNumber: 3, roomId: 3 }}
      deviceType={DeviceType.TYPE_FOUR_WAY_SWITCH_CT}
    />,
  );
  const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
  press("选择设备类型 灯2");
  press("空调");
  press("空调2");
  expect(list.slice(1)).toEqual([{ channel: 2, alias: "空调2", type: 32, vDeviceIcon: 8, roomId: 3, commonFlag: 1 }]);
  expect(callBack).toHaveBeenCalledExactlyOnceWith(list);
  expect(stack.routes()).toHaveLength(1);
});
