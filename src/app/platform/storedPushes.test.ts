import { beforeEach, expect, test, vi } from "vitest";

const store = vi.hoisted(() => new Map<string, unknown>());
vi.mock(import("./database"), async (original) => ({
  ...(await original()),
  ...(await import("#app/testing/databaseFake")).databaseOn(store),
}));

/** Loads the modules again, as another tab or a reload does. */
async function openTab(alias: string) {
  vi.resetModules();
  const { storedPushes } = await import("./storedPushes");
  const { shownAlarms } = await import("./shownAlarms");
  storedPushes.open(alias);
  const stored = (await storedPushes.read())!;
  shownAlarms.restore(stored.alarms);
  const contents = () => shownAlarms.now().map(({ content }) => content);
  return { storedPushes, shownAlarms, stored, contents };
}
/** Waits until the tab has finished storing. */
const settled = ({ storedPushes }: Awaited<ReturnType<typeof openTab>>) => storedPushes.read();
const alarm = (content: string) => ({ title: "报警信息", content, extras: {} });

beforeEach(() => store.clear());

test("open alarms and the last number survive a reload, encrypted and for the same user only", async () => {
  const tab = await openTab("home1");
  for (const content of ["有人", "有烟"]) tab.shownAlarms.add(alarm(content));
  tab.storedPushes.update(() => ({ number: 7 }));
  // Closing the page hides the alarms.
  tab.shownAlarms.clear();
  await settled(tab);
  expect(Buffer.from(JSON.stringify([...store])).includes("有人")).toBe(false);

  const reloaded = await openTab("home1");
  expect([reloaded.stored.number, reloaded.contents()]).toEqual([7, ["有人", "有烟"]]);
  const other = await openTab("home2");
  expect(other.stored).toEqual({ alias: "home2", alarms: [] });
  expect((await openTab("home1")).contents()).toEqual([]);
});

test("an alarm closed in one tab deletes no alarm that only another tab has received", async () => {
  const [one, other] = [await openTab("home1"), await openTab("home1")];
  one.shownAlarms.add(alarm("有人"));
  await settled(one);
  other.shownAlarms.add(alarm("有烟"));
  one.shownAlarms.remove(one.shownAlarms.now());
  await Promise.all([settled(one), settled(other)]);
  expect([one.contents(), other.contents()]).toEqual([[], ["有烟"]]);
  expect((await openTab("home1")).contents()).toEqual(["有烟"]);
});

test("a tab that is still open stores nothing after another one has switched notifications off", async () => {
  const [one, other] = [await openTab("home1"), await openTab("home1")];
  one.storedPushes.delete();
  await vi.waitFor(() => expect(store.has("secrets \npushes")).toBe(false));
  other.shownAlarms.add(alarm("有人"));
  other.storedPushes.update(() => ({ number: 7 }));
  await new Promise((done) => setTimeout(done, 50));
  expect(store.has("secrets \npushes")).toBe(false);
});
