import type { Socket } from "node:net";
import { setTimeout as sleep } from "node:timers/promises";
import { connectAsync } from "mqtt";
import type { Page } from "playwright-core";
import { serverSets } from "../src/settings";
import type { TestHome } from "../test/home";
import { button, press } from "../test/userActions";
import type { Candidate } from "./Candidate";
import { memoryOf } from "./memory";
import { AWAITED } from "./probe";
import { firstPicture, picturesShown } from "./stream";

/** How long frames are counted (ms). A thumb that flings and flings passes a thousand devices in this time. */
const WATCHED = 10_000;
const ROUNDS = 20;
/** What the labels of two cards on screen hold: one is switched by a tap, one shows its brightness. */
const SWITCH = "灯1，";
const DIMMER = "灯2，";

/** What is to be reached at full speed, and with the page slowed 4 times. */
interface Aims {
  full?: number;
  slowed?: number;
  /** More is better. */
  atLeast?: true;
}

export interface Figure {
  name: string;
  unit: string;
  aims: Aims;
  /** It is the same at any speed. */
  once?: true;
  /** How many times it is taken; the middle value counts. */
  turns: number;
  measure(candidate: Candidate): Promise<number[]>;
}

async function stateOf(home: TestHome, lamp: string, change = {}): Promise<Record<string, string>> {
  return (await home.control("state", { device: `房间1${lamp.slice(0, -1)}`, ...change })) as Record<string, string>;
}
const dim = (home: TestHome, diming: number) => stateOf(home, DIMMER, { function: { switch_ch1: true, diming } });

/** Bytes over the wire until the login screen can be used, on a phone that has none of them yet. */
async function loginDownload({ home }: Candidate): Promise<number[]> {
  const page = await home.phone();
  await page.getByRole("button", { name: "登录/注册", exact: true }).click({ trial: true });
  const sizes = await page.evaluate(() =>
    performance.getEntries().map((entry) => (entry instanceof PerformanceResourceTiming ? entry.transferSize : 0)),
  );
  await page.context().close();
  return [sizes.reduce((sum, size) => sum + size) / 1000];
}

/** Opens the page again with the saved account, until it shows a card whose label holds this text. */
async function opening(page: Page, label: string): Promise<number[]> {
  await page.evaluate(([name, value]) => sessionStorage.setItem(name, value), [AWAITED, label]);
  await page.reload({ waitUntil: "commit" });
  await page.waitForFunction(() => window.probe?.shown);
  const shown = await page.evaluate(() => window.probe.shown!);
  // What follows an opening, like the writing of the phone's copy, is no part of the next one.
  await sleep(1500);
  return [shown];
}

/** Until the home is there, while the cloud keeps silent. */
async function openingCached({ home, page }: Candidate): Promise<number[]> {
  await home.control("rest", { request: "INIT_DATA", hang: true });
  const time = await opening(page, DIMMER);
  await home.control("calm");
  return time;
}

let brightness = 0;

/** Until a lamp shows what it was set to just before. */
async function openingLive({ home, page }: Candidate): Promise<number[]> {
  brightness = (brightness % 50) + 1;
  await dim(home, brightness);
  return opening(page, `${DIMMER}开，亮度${brightness}%`);
}

/** From the first tap after an opening to the device's control on screen. */
async function firstControl({ page }: Candidate): Promise<number[]> {
  await opening(page, DIMMER);
  await page.evaluate(() => window.probe.expectNew(".controlview"));
  await page.locator(`[aria-label*="${DIMMER}"]`).tap();
  await page.waitForFunction(() => window.probe.touches.length > 0);
  return page.evaluate(() => window.probe.touches.splice(0));
}

async function repaint({ home, page }: Candidate): Promise<number[]> {
  const { deviceKey } = await stateOf(home, DIMMER);
  await page.evaluate(([label, key]) => window.probe.watch(label, key), [DIMMER, deviceKey]);
  for (let round = 0; round < ROUNDS; round++) {
    // A report comes at any moment of a frame.
    await sleep(Math.random() * 17);
    await dim(home, 51 + round);
    await page.waitForFunction((before) => window.probe.repaints.length > before, round);
  }
  return page.evaluate(() => window.probe.repaints.splice(0));
}

/** Frames a second; a list that is named passes by meanwhile, from end to end. */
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

/** Something is measured while the devices on screen report. */
async function underReports<T>({ home }: Candidate, measure: () => Promise<T>): Promise<T> {
  await home.control("reports", { perSecond: 100, devices: 20 });
  const measured = await measure();
  await home.control("reports");
  return measured;
}

/** Milliseconds of a processor for each second. */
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

/** From the tap that confirms a name to the list of the devices that bear it, as the name grows by letters. */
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

/** Something is measured on the list of all devices. */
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

/** The same command and answer for a client that sits on the broker's own socket. */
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
    // It has 25; the count may begin and end between two.
    aims: { full: 24.8, slowed: 24.8, atLeast: true },
    turns: 1,
    measure: picturesShown,
  },
  {
    name: "memory of the page and its workers",
    unit: "MB",
    // 12 for the page, and the 22 that SQLite's library takes from its start.
    aims: { full: 34 },
    once: true,
    turns: 1,
    measure: async ({ page }) => [(await memoryOf(page)) / 1e6],
  },
];
