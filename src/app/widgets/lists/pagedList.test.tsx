// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { advanceTimers, toasts } from "#app/testing/page";
import { type PagedList, type PagedListPreset, usePagedList } from "../hooks/usePagedList";
import { messageListPreset } from "./messageListPreset";
import { PagedListView } from "./PagedListView";

interface Call {
  page: number;
  size: number;
  ok(items: number[]): void;
  fail(text: string): void;
}
const calls: Call[] = [];
const opened = vi.fn();
let list: PagedList<number>;

function Page({ retriesNext, manner = messageListPreset() }: { retriesNext?: boolean; manner?: PagedListPreset }) {
  list = usePagedList<number>({
    emptyText: "nothing",
    ...manner,
    load: (page, size, ok, fail) => calls.push({ page, size, ok, fail }),
    opened,
    retriesNext,
  });
  return <PagedListView list={list} row={(item) => <i key={item}>{item}</i>} />;
}

const range = (from: number, count: number) => Array.from({ length: count }, (_, index) => from + index);
const rows = () => [...document.querySelectorAll(".pull > i")].map(({ textContent }) => Number(textContent));
const footer = () => document.querySelector(".pull > p")?.className;
const answer = (items: number[], call = calls.at(-1)!) => act(() => call.ok(items));
const refuse = (text: string, call = calls.at(-1)!) => act(() => call.fail(text));
const takeRequests = () => calls.splice(0).map(({ page, size }) => [page, size]);
/** Scrolls to the end of the list, from above it. */
function scrollToEnd(): void {
  const box = document.querySelector(".pull")!;
  for (const scrollTop of [0, 500]) {
    box.scrollTop = scrollTop;
    fireEvent.scroll(box);
  }
  advanceTimers(1000);
}

beforeEach(() => {
  vi.useFakeTimers();
  // A list of 1000 px, of which 500 px are visible.
  vi.spyOn(HTMLElement.prototype, "clientHeight", "get").mockReturnValue(500);
  vi.spyOn(HTMLElement.prototype, "scrollHeight", "get").mockReturnValue(1000);
  opened.mockClear();
  calls.length = 0;
});
afterEach(() => {
  vi.restoreAllMocks();
});

test("loads page after page until one is empty, and only turns the spinner while a page is loading", () => {
  render(<Page />);
  screen.getByText("数据加载中");
  answer(range(1, 10));
  expect(opened).toHaveBeenCalledExactlyOnceWith(range(1, 10));
  expect(takeRequests()).toEqual([[1, 10]]);
  expect(footer()).toBe("foot");
  scrollToEnd();
  scrollToEnd();
  expect(footer()).toBe("foot turning");
  expect(calls).toMatchObject([{ page: 2, size: 10 }]);
  answer(range(11, 3));
  expect(rows()).toEqual(range(1, 13));
  scrollToEnd();
  answer([]);
  expect(toasts).toEqual(["无更多消息"]);
  scrollToEnd();
  expect(takeRequests()).toEqual([
    [2, 10],
    [3, 10],
  ]);
  act(() => list.reload(() => {}));
  advanceTimers(1000);
  expect(takeRequests()).toEqual([[1, 20]]);
});

test("uses the page size, delays and texts of the preset", () => {
  const words = { loadingText: "wait", failedText: "again", emptyText: "silence", noneText: "", noMoreText: "the end" };
  render(<Page manner={{ size: 3, nextWait: 0, refreshWait: 500, ...words }} />);
  screen.getByText("wait");
  refuse("");
  fireEvent.click(screen.getByRole("button", { name: "again" }));
  advanceTimers(500);
  answer(range(1, 3));
  act(() => list.next(true));
  advanceTimers(0);
  answer([]);
  expect(takeRequests()).toEqual([
    [1, 3],
    [1, 3],
    [2, 3],
  ]);
  act(() => list.refresh());
  advanceTimers(500);
  answer([]);
  screen.getByText("silence");
  expect(toasts).toEqual(["the end"]);
});

test("a first page that isn't full is the last one; after a full one that doesn't fill the screen, the next loads automatically", () => {
  vi.spyOn(HTMLElement.prototype, "scrollHeight", "get").mockReturnValue(400);
  render(<Page />);
  answer(range(1, 9));
  advanceTimers(1000);
  expect(takeRequests()).toEqual([[1, 10]]);
  act(() => list.open());
  answer(range(1, 10));
  advanceTimers(1000);
  expect(takeRequests()).toEqual([
    [1, 10],
    [2, 10],
  ]);
});

test("shows no toast at the end of the list if the user hasn't scrolled", () => {
  vi.spyOn(HTMLElement.prototype, "scrollHeight", "get").mockReturnValue(400);
  render(<Page />);
  answer(range(1, 10));
  advanceTimers(1000);
  answer([]);
  expect([rows(), toasts]).toEqual([range(1, 10), []]);
});

test.each([
  [true, [[2, 10]]],
  [false, []],
])("after the next page has failed, reaching the end again loads it again: %s", (retriesNext, expected) => {
  render(<Page retriesNext={retriesNext} />);
  answer(range(1, 10));
  scrollToEnd();
  refuse("no net");
  expect([toasts, rows()]).toEqual([["no net"], range(1, 10)]);
  expect(document.querySelector(".foot")).toBeNull();
  takeRequests();
  scrollToEnd();
  expect(takeRequests()).toEqual(expected);
});

test("ignores replies to requests from before the list was loaded again or emptied", () => {
  render(<Page />);
  answer(range(1, 10));
  scrollToEnd();
  const late = calls.at(-1)!;
  act(() => list.open());
  answer(range(11, 10), late);
  refuse("no net");
  screen.getByText("加载失败,点击重试");
  act(() => list.open());
  answer(range(0, 10));
  expect(rows()).toEqual(range(0, 10));
  takeRequests();
  scrollToEnd();
  expect(calls).toMatchObject([{ page: 2 }]);
  act(() => list.clear());
  answer(range(10, 10));
  screen.getByText("nothing");
});

test("renews the list on screen, whatever the order of the replies", () => {
  render(<Page />);
  answer(range(11, 10));
  scrollToEnd();
  // An item was added at the top after the first page was loaded.
  answer(range(20, 10));
  expect(rows()).toEqual(range(11, 19));
  takeRequests();

  act(() => list.renew());
  const [renewal] = calls;
  expect(renewal).toMatchObject({ page: 1, size: 20 });
  scrollToEnd();
  const next = calls.at(-1)!;
  answer(range(10, 20), renewal);
  answer(range(30, 10), next);
  expect(rows()).toEqual(range(10, 20));
  expect(opened).toHaveBeenCalledTimes(2);

  act(() => list.renew());
  const late = calls.at(-1)!;
  act(() => list.renew());
  refuse("no net");
  answer([], late);
  expect([toasts, rows()]).toEqual([["no net"], range(10, 20)]);
});

test("a failed refresh keeps the rows; without rows, a tap tries again", () => {
  const { unmount } = render(<Page />);
  refuse("no net");
  fireEvent.click(screen.getByRole("button", { name: "加载失败,点击重试" }));
  screen.getByText("数据加载中");
  advanceTimers(2000);
  answer(range(1, 2));
  act(() => list.refresh());
  advanceTimers(2000);
  refuse("still no net");
  expect(rows()).toEqual([1, 2]);
  act(() => list.refresh());
  advanceTimers(2000);
  answer([]);
  fireEvent.click(screen.getByRole("button", { name: "nothing" }));
  advanceTimers(2000);
  unmount();
  refuse("too late");
  expect(toasts).toEqual(["no net", "still no net", "暂无消息"]);
  expect(opened).not.toHaveBeenCalled();
});
