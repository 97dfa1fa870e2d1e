// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, expect, test } from "vitest";
import { pressBackKey } from "../navigation/backKey";
import { DeviceFilterShowView } from "./DeviceFilterShowView";
import { type ChooserItem, matchName } from "./meetFilterConditions";

afterEach(cleanup);

test.each([
  ["living lamp", "Lamp", true],
  ["LAMP 2", "Lamp", true],
  ["lamp2", "lamp 2", true],
  ["lamp 2", "lamp 2", true],
  ["xaby", "a B", true],
  ["a-b", "a B", false],
  ["a(b", "(", true],
  ["ab", "(", false],
  ["a.b", ".", true],
  ["ab", ".", false],
  ["ab", "  ", true],
  [undefined, "", true],
  [undefined, "a", false],
])("the name %j is found by %j: %s", (name, typed, found) => expect(matchName(typed)(name)).toBe(found));

const lamp = { alias: "lamp", roomId: "1", groupFilterType: "groupFilterLamp" };
const sensor = { alias: "sensor", roomId: 1, groupFilterType: "groupFilterSensor" };
const gateway = { alias: "gateway", groupFilterType: "groupFilterGateway" };
/** An editor's item, which names only its room itself. */
const item = { roomId: 3, deviceModel: { alias: "LAMP", roomId: 1, groupFilterType: "groupFilterLamp" } };
const rooms = [{ roomName: "网关" }, { roomId: 1, roomName: "hall" }, { roomId: 2, roomName: "attic" }, { roomId: 3 }];

test("what is chosen narrows the list, and all of it is told to the page", () => {
  const told: [unknown, ChooserItem[], boolean][] = [];
  const devices: ChooserItem[] = [lamp, sensor, gateway, item];
  render(
    <DeviceFilterShowView
      roomArray={rooms}
      deviceArray={devices}
      filterCallBack={(...result) => void told.push(result)}
    />,
  );
  const button = (place: number) => screen.getAllByRole("button")[place]!;
  const choose = (place: number, entry: string) => {
    fireEvent.click(button(place));
    const options = screen.getAllByRole("option");
    fireEvent.click(screen.getByRole("option", { name: entry }));
    expect(screen.queryByRole("option")).toBeNull();
    return options.map(({ textContent }) => textContent);
  };
  const name = (text: string) => {
    fireEvent.click(button(2));
    fireEvent.change(screen.getByRole("textbox"), { target: { value: text } });
    fireEvent.click(screen.getByRole("button", { name: "确定" }));
  };

  expect(choose(0, "照明")).toHaveLength(9);
  expect(told).toEqual([[rooms, [lamp, item], false]]);
  // A room without devices isn't offered.
  expect(choose(1, "hall")).toEqual(["全部房间", "网关", "hall", ""]);
  expect(told.at(-1)).toEqual([rooms, [lamp], false]);
  choose(0, "全部类型");
  expect(told.at(-1)).toEqual([rooms, [lamp, sensor], false]);
  choose(1, "网关");
  expect(told.at(-1)).toEqual([rooms, [gateway], false]);
  choose(1, "全部房间");
  expect(told.at(-1)).toEqual([rooms, devices, true]);
  name("Lamp");
  expect(told.at(-1)).toEqual([rooms, [lamp, item], false]);
  expect(button(2).textContent).toBe("Lamp");
  name("");
  expect(told.at(-1)).toEqual([rooms, devices, true]);
});

test("the back key closes an open list first; without devices there is no bar", () => {
  const { rerender } = render(<DeviceFilterShowView roomArray={rooms} deviceArray={[lamp]} isShowDeviceType={false} />);
  expect(screen.getAllByRole("button").map(({ textContent }) => textContent)).toEqual(["全部房间", "全部名称"]);
  fireEvent.click(screen.getByRole("button", { name: "全部房间" }));
  act(() => void pressBackKey());
  expect(screen.queryByRole("option")).toBeNull();
  expect(pressBackKey()).toBe(false);
  rerender(<DeviceFilterShowView roomArray={rooms} deviceArray={[]} />);
  expect(screen.queryByRole("button")).toBeNull();
});
