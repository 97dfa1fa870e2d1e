// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { afterEach, expect, test } from "vitest";
import { pressBackKey } from "#app/navigation/backKey";
import { ChooserList, ROW_HEIGHT } from "./ChooserList";
import { CommonCell_PTP } from "./CommonCell_PTP";
import { DeviceFilterShowView } from "./DeviceFilterShowView";
import { type FilterableItem, matchName } from "./meetFilterConditions";
import { sectionsByRoom } from "./sectionsByRoom";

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
  [null, "a", false],
])("the name %j matches the typed text %j: %s", (name, typed, expected) =>
  expect(matchName(typed)(name)).toBe(expected),
);

const lamp = { alias: "lamp", roomId: "1", groupFilterType: "groupFilterLamp" };
const sensor = { alias: "sensor", roomId: 1, groupFilterType: "groupFilterSensor" };
const gateway = { alias: "gateway", groupFilterType: "groupFilterGateway" };
/** An item of an editor: the item itself only has the room. */
const item = { roomId: 3, deviceModel: { alias: "LAMP", roomId: 1, groupFilterType: "groupFilterLamp" } };
const rooms = [{ roomName: "网关" }, { roomId: 1, roomName: "hall" }, { roomId: 2, roomName: "attic" }, { roomId: 3 }];

const names = () => screen.queryAllByRole("listitem").map(({ textContent }) => textContent);
const list = (items: FilterableItem[], isAll: boolean) => (
  <ul>
    {[...items.map(({ alias, deviceModel }) => alias ?? deviceModel?.alias), isAll ? "all" : "some"].map((text) => (
      <li key={text}>{text}</li>
    ))}
  </ul>
);

test("the selected filters apply to the list, also when its devices change", () => {
  const view = (devices: FilterableItem[]) => (
    <DeviceFilterShowView roomArray={rooms} deviceArray={devices}>
      {list}
    </DeviceFilterShowView>
  );
  const { rerender } = render(view([lamp, sensor, gateway, item]));
  const button = (index: number) => screen.getAllByRole("button")[index]!;
  const choose = (index: number, entry: string) => {
    fireEvent.click(button(index));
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

  const all = ["lamp", "sensor", "gateway", "LAMP", "all"];
  expect(names()).toEqual(all);
  expect(choose(0, "照明")).toHaveLength(9);
  expect(names()).toEqual(["lamp", "LAMP", "some"]);
  // A room without devices isn't offered.
  expect(choose(1, "hall")).toEqual(["全部房间", "网关", "hall", ""]);
  expect(names()).toEqual(["lamp", "some"]);
  choose(0, "全部类型");
  expect(names()).toEqual(["lamp", "sensor", "some"]);
  choose(1, "网关");
  expect(names()).toEqual(["gateway", "some"]);
  choose(1, "全部房间");
  expect(names()).toEqual(all);
  name("Lamp");
  expect(names()).toEqual(["lamp", "LAMP", "some"]);
  expect(button(2).textContent).toBe("Lamp");
  rerender(view([sensor, item]));
  expect(names()).toEqual(["LAMP", "some"]);
  name("");
  expect(names()).toEqual(["sensor", "LAMP", "all"]);
});

test("the back key first closes an open dropdown list; without devices there is no filter bar", () => {
  const view = (devices: FilterableItem[]) => (
    <DeviceFilterShowView roomArray={rooms} deviceArray={devices} isShowDeviceType={false}>
      {list}
    </DeviceFilterShowView>
  );
  const { rerender } = render(view([lamp]));
  expect(screen.getAllByRole("button").map(({ textContent }) => textContent)).toEqual(["全部房间", "全部名称"]);
  fireEvent.click(screen.getByRole("button", { name: "全部房间" }));
  act(() => void pressBackKey());
  expect(screen.queryByRole("option")).toBeNull();
  expect(pressBackKey()).toBe(false);
  rerender(view([]));
  expect(screen.queryByRole("button")).toBeNull();
  expect(names()).toEqual(["all"]);
});

/** Like the pages on which the user selects devices. */
function Picker() {
  const [ticked, setTicked] = useState<FilterableItem[]>([]);
  return (
    <DeviceFilterShowView roomArray={rooms} deviceArray={[lamp, sensor, gateway]}>
      {(items) => (
        <ChooserList
          sections={sectionsByRoom(rooms, items)}
          row={(device) => (
            <CommonCell_PTP
              cHeight={ROW_HEIGHT}
              title={device.alias}
              isSelected={ticked.includes(device)}
              clickAction={() => setTicked([...ticked, device])}
            />
          )}
          aside={({ data }) => (
            <button type="button" onClick={() => setTicked([...ticked, ...data])}>
              选择全部
            </button>
          )}
          none="-"
        />
      )}
    </DeviceFilterShowView>
  );
}

test("selected devices stay selected when the filter changes, and a heading selects its whole room", () => {
  render(<Picker />);
  const press = (name: string, index = 0) => fireEvent.click(screen.getAllByRole("button", { name })[index]!);
  const ticked = () => screen.queryAllByRole("button", { pressed: true }).map(({ textContent }) => textContent);
  press("gateway");
  press("hall");
  expect(screen.queryByText("lamp")).toBeNull();
  press("选择全部", 1);
  press("全部类型");
  fireEvent.click(screen.getByRole("option", { name: "照明" }));
  expect(ticked()).toEqual(["lamp"]);
  press("照明");
  fireEvent.click(screen.getByRole("option", { name: "全部类型" }));
  expect(ticked()).toEqual(["gateway", "lamp", "sensor"]);
});
