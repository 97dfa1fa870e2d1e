import type { Socket } from "node:net";
import { setTimeout as sleep } from "node:timers/promises";
import { connectAsync } from "mqtt";
import type { Page } from "playwright-core";
import { serverSets } from "../src/settings";
import type { TestHome } from "../test/home";
import { button, press } from "../test/userActions";
import type { Candidate } from "./Candidate";
import { memoryOf } from "./memory";
import { AWAITED_CARD_KEY } from "./probe";
import { firstPicture, picturesShown } from "./stream";

/** How long frames are counted (ms): as long as a user needs to fling through a list of a thousand devices. */
const WATCHED = 10_000;
const ROUNDS = 20;
/** Parts of the labels of two cards on screen: a tap toggles the first one, the second one shows its brightness. */
const SWITCH = "灯1，";
const DIMMER = "灯2，";

/** Target values at full speed, and with the page slowed down 4 times. */
interface Aims {
  full?: number;
  slowed?: number;
  /** The targets are minimums. By default they are maximums. */
  atLeast?: true;
}

export interface Figure {
  name: string;
  unit: string;
  aims: Aims;
  /** Measured only at full speed, because the result is the same at any speed. */
  once?: true;
  /** Number of measurements. The result is their median. */
  turns: number;
  measure(candidate: Candidate): Promise<number[]>;
}

async function stateOf(home: TestHome, lamp: string, change = {}): Promise<Record<string, string>> {
  return (await home.control("state", { device: `房间1${lamp.slice(0, -1)}`, ...change })) as Record<string, string>;
}
const dim = (home: TestHome, diming: number) => stateOf(home, DIMMER, { function: { switch_ch1: true, diming } });

/** Returns the download (kB) until the login screen can be used, with an empty cache. */
async function loginDownload({ home }: Candidate): Promise<number[]> {
  const page = await home.phone();
  await page.getByRole("button", { name: "登录/注册", exact: true }).click({ trial: true });
  const sizes = await page.evaluate(() =>
    performance.getEntries().map((entry) => (entry instanceof PerformanceResourceTiming ? entry.transferSize : 0)),
  );
  await page.context().close();
  return [sizes.reduce((sum, size) => sum + size) / 1000];
}

/** Reloads the page with the saved account. Returns the time (ms) until a card with this label is shown. */
async function opening(page: Page, label: string): Promise<number[]> {
  await page.evaluate(([name, value]) => sessionStorage.setItem(name, value), [AWAITED_CARD_KEY, label]);
  await page.reload({ waitUntil: "commit" });
  await page.waitForFunction(() => window.probe?.shown);
  const shown = await page.evaluate(() => window.probe.shown!);
  // Work that follows the start, such as writing the cached home, must not slow down the next measurement.
  await sleep(1500);
  return [shown];
}

/** Measures the time until the cached home is shown, while the cloud doesn't reply. */
async function openingCached({ home, page }: Candidate): Promise<number[]> {
  await home.control("rest", { request: "INIT_DATA", hang: true });
  const time = await opening(page, DIMMER);
  await home.control("calm");
  return time;
}

let brightness = 0;

/** Measures the time until a lamp shows the brightness that was set just before. */
async function openingLive({ home, page }: Candidate): Promise<number[]> {
  brightness = (brightness % 50) + 1;
  await dim(home, brightness);
  return opening(page, `${DIMMER}开，亮度${brightness}%`);
}

/** Measures the time from the first tap after the start until the device's control view is shown. */
async function firstControl({ page }: Candidate): Promise<number[]> {
  await opening(page, DIMMER);
  await page.evaluate(() => window.probe.expectNew(".controlview"));
  await page.locator(`[aria-label*="${DIMMER}"]`).tap();
  await page.waitForFunction(() => window.probe.touches.length > 0);
  const times = await page.evaluate(() => window.probe.touches.splice(0));
  // The other figures need the home.
  await page.keyboard.press("Escape");
  await page.locator(".controlview").waitFor({ state: "detached" });
  return times;
}

async function repaint({ home, page }: Candidate): Promise<number[]> {
  const { deviceKey } = await stateOf(home, DIMMER);
  await page.evaluate(([label, key]) => window.probe.watch(label, key), [DIMMER, deviceKey]);
  for (let round = 0; round < ROUNDS; round++) {
    // Reports arrive at any time within a frame.
    await sleep(Math.random() * 17);
    await dim(home, 51 + round);
    await page.waitForFunction((before) => window.probe.repaints.length > before, round);
  }
  return page.evaluate(() => window.probe.repaints.splice(0));
}

/** Returns the frames per second. Scrolls through the list with the selector `scrolled` at the same time, if given. */
const frames = (page: Page, scrolled?: string): Promise<number> =>
  page.evaluate(
    ([span, list]) =>
      new Promise((done) => {
        const box = list ? document.querySelector(list) : null;
        const begun = performance.now();
        let count = 0;
        const frame = (now: number) => {
          count++;
          if (box) box.scrollTop = ((box.scrollHeight - box.clientHeight) * (now - begun)) / span;
          if (now - begun < span) requestAnimationFrame(frame);
          else done((count * 1000) / (now - begun));
        };
        requestAnimationFrame(frame);
      }),
    [WATCHED, scrolled] as const,
  );

/** Measures something while the devices on screen send reports. */
async function underReports<T>({ home }: Candidate, measure: () => Promise<T>): Promise<T> {
  await home.control("reports", { perSecond: 100, devices: 20 });
  const measured = await measure();
  await home.control("reports");
  return measured;
}

/** Returns the processor time for rendering (ms per second). */
async function drawing(candidate: Candidate): Promise<number[]> {
  return underReports(candidate, async () => {
    const [begun, before] = [performance.now(), await candidate.drawn()];
    await sleep(WATCHED / 2);
    const after = await candidate.drawn();
    return [((after - before) * 1e6) / (performance.now() - begun)];
  });
}

async function tapping({ page }: Candidate): Promise<number[]> {
  await page.evaluate((label) => window.probe.expect(label), SWITCH);
  for (let round = 0; round < ROUNDS; round++) {
    await page.locator(`[aria-label*="${SWITCH}"]`).tap();
    await page.waitForFunction((before) => window.probe.touches.length > before, round);
  }
  return page.evaluate(() => window.probe.touches.splice(0));
}

/** Measures the time from confirming a name filter until the list is rendered, for longer and longer names. */
async function filtering({ page }: Candidate): Promise<number[]> {
  await page.evaluate(() => window.probe.expect());
  const times: number[] = [];
  for (const name of ["", "灯", "灯1", "灯12", "灯123", "", "开", "开关", "开关1", "开关19", ""]) {
    await page.locator(".filterbar button").last().tap();
    await page.getByRole("alertdialog").getByRole("textbox").fill(name);
    await page.evaluate(() => window.probe.touches.splice(0));
    await page.locator(".box footer button").last().tap();
    await page.waitForFunction(() => window.probe.touches.length > 0);
    times.push(...(await page.evaluate(() => window.probe.touches.splice(0))));
  }
  return times;
}

/** Measures something on the list of all devices. */
async function onDeviceList<T>({ page }: Candidate, measure: () => Promise<T>): Promise<T> {
  await press(page, "我的");
  await press(page, "设备管理");
  await button(page, "灯1").waitFor();
  const measured = await measure();
  await press(page, "返回");
  await press(page, "我家");
  return measured;
}

async function answers({ page }: Candidate): Promise<number[]> {
  await page.evaluate(() => window.probe.answers.splice(0));
  for (let round = 0; round < ROUNDS; round++) {
    await page.evaluate((label) => document.querySelector<HTMLElement>(`[aria-label*="${label}"]`)!.click(), SWITCH);
    await page.waitForFunction((before) => window.probe.answers.length > before, round);
  }
  return page.evaluate(() => window.probe.answers.splice(0));
}

/** Measures the same command and reply with a client that is connected directly to the broker. */
async function plainAnswers({ home }: Candidate): Promise<number[]> {
  const { account, ports } = home.demo;
  const reply = await fetch(`${serverSets({ demo: ports }).product.IP}/noauth/user/login`, {
    method: "POST",
    body: JSON.stringify({ type: "wechat", wechat: account.name, password: account.password }),
  });
  const { brokerName: username, brokerPassword: password, domain } = (await reply.json()) as Record<string, string>;
  const client = await connectAsync(`mqtt://127.0.0.1:${ports.broker}`, { username, password });
  (client.stream as Socket).setNoDelay(true);
  const { deviceKey, gatewayDeviceKey } = await stateOf(home, SWITCH);
  await client.subscribeAsync(`${domain}/${gatewayDeviceKey}/+`);
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const begun = performance.now();
    const answered = new Promise((done) => client.once("message", done));
    const command = { cmd: "write", deviceKey, function: { switch_ch1: round % 2 === 0 }, sno: String(round) };
    client.publish(`${domain}/${gatewayDeviceKey}/${deviceKey}/command`, JSON.stringify(command));
    await answered;
    times.push(performance.now() - begun);
  }
  await client.endAsync();
  return times;
}

export const figures: Figure[] = [
  {
    name: "download until the login screen answers",
    unit: "kB",
    aims: { full: 250 },
    once: true,
    turns: 1,
    measure: loginDownload,
  },
  {
    name: "opening -> home as last known on screen",
    unit: "ms",
    aims: { full: 500, slowed: 300 },
    turns: 9,
    measure: openingCached,
  },
  {
    name: "opening -> live device state on screen",
    unit: "ms",
    aims: { full: 800, slowed: 450 },
    turns: 9,
    measure: openingLive,
  },
  {
    name: "opening -> a control for the first time",
    unit: "ms",
    aims: { slowed: 75 },
    turns: 9,
    measure: firstControl,
  },
  { name: "state report -> card repainted", unit: "ms", aims: { full: 16, slowed: 16 }, turns: 3, measure: repaint },
  {
    name: "frames a second under 100 reports",
    unit: "",
    aims: { full: 55, slowed: 55, atLeast: true },
    turns: 1,
    measure: (candidate) => underReports(candidate, async () => [await frames(candidate.page)]),
  },
  {
    name: "drawing under 100 reports, for each second",
    unit: "ms",
    aims: {},
    once: true,
    turns: 3,
    measure: drawing,
  },
  { name: "tap -> lamp shows its answer", unit: "ms", aims: { full: 50, slowed: 100 }, turns: 3, measure: tapping },
  {
    name: "command -> reply through page, host and broker",
    unit: "ms",
    aims: { full: 2 },
    once: true,
    turns: 3,
    measure: answers,
  },
  { name: "the same for a plain TCP client", unit: "ms", aims: {}, once: true, turns: 3, measure: plainAnswers },
  {
    name: "scrolling through all devices: frames a second",
    unit: "",
    aims: { full: 55, slowed: 55, atLeast: true },
    turns: 1,
    measure: (candidate) => onDeviceList(candidate, async () => [await frames(candidate.page, ".longlist")]),
  },
  {
    name: "one more letter in the name filter -> list painted",
    unit: "ms",
    aims: { full: 50, slowed: 100 },
    turns: 2,
    measure: (candidate) => onDeviceList(candidate, () => filtering(candidate)),
  },
  {
    name: "stream opened -> first picture",
    unit: "ms",
    aims: { full: 1000, slowed: 1000 },
    turns: 5,
    measure: firstPicture,
  },
  {
    name: "pictures a second of a 720p stream",
    unit: "",
    // The stream has 25. The count may start and end between two frames.
    aims: { full: 24.8, slowed: 24.8, atLeast: true },
    turns: 1,
    measure: picturesShown,
  },
  {
    name: "memory of the page and its workers",
    unit: "MB",
    // 12 for the page, and 22 that the SQLite library allocates at start.
    aims: { full: 34 },
    once: true,
    turns: 1,
    measure: async ({ page }) => [(await memoryOf(page)) / 1e6],
  },
];
