// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, expect, test } from "vitest";
import { TabBarView, type TabItem } from "./TabBarView";

afterEach(cleanup);

test("a page shows once its code is loaded, unless another tab was tapped meanwhile", async () => {
  const loaded: Record<string, () => void> = {};
  const items = ["a", "b", "c"].map((title) => ({
    icon: "tabbar_mine_unselect",
    selectedIcon: "tabbar_mine_select",
    title,
    load: () => new Promise<void>((done) => Object.assign(loaded, { [title]: done })),
    page: <p>page {title}</p>,
  }));
  render(<TabBarView items={items} />);
  const tap = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
  const shown = () => document.querySelector(".tabpage:not([hidden])")!.textContent;
  tap("b");
  expect(shown()).toBe("page a");
  tap("c");
  await act(async () => loaded["b"]!());
  expect(shown()).toBe("page a");
  await act(async () => loaded["c"]!());
  expect(shown()).toBe("page c");
});

test("a tab's page is mounted when first selected, and stays mounted; badges show numbers up to 99", () => {
  const log: unknown[] = [];
  const item = (title: string, badge?: TabItem["badge"]): TabItem => ({
    icon: "tabbar_mine_unselect",
    selectedIcon: "tabbar_mine_select",
    title,
    badge,
    page: <input aria-label={`page ${title}`} />,
    onPress: () => log.push(title),
  });
  const items = [item("a", 0), item("b", 150), item("c", true), item("d", 7)];
  const { container } = render(
    <TabBarView items={items} defaultPage={4} onItemSelected={(place) => log.push(place)} />,
  );
  const pages = () => [...container.querySelectorAll<HTMLElement>(".tabpage")];
  expect([...container.querySelectorAll(".badge")].map(({ textContent }) => textContent)).toEqual(["99", "", "7"]);
  expect(pages()).toHaveLength(1);

  fireEvent.change(screen.getByLabelText("page a"), { target: { value: "typed" } });
  fireEvent.click(screen.getByRole("button", { name: "c" }));
  expect(pages().map(({ hidden }) => hidden)).toEqual([true, false]);
  fireEvent.click(screen.getByRole("button", { name: "a" }));
  expect((screen.getByLabelText("page a") as HTMLInputElement).value).toBe("typed");
  expect(log).toEqual([0, "c", 2, "a", 0]);
});
