import type { Socket } from "node:net";
import { setTimeout as sleep } from "node:timers/promises";
import { connectAsync } from "mqtt";
import type { Page } from "playwright-core";
import { serverSets } from "../src/settings";
import { TestHome } from "../test/home";
import { button, press } from "../test/steps";
import { AWAITED, installProbe } from "./probe";

const DEVICES = 1000;
const ROUNDS = 60;
/** How long frames are counted (ms). A thumb that flings and flings passes a thousand devices in this time. */
const WATCHED = 10_000;
/** How the cards of two lamps on screen begin: one is switched by a tap, one shows its brightness. */
const SWITCH = "灯1，";
const DIMMER = "灯2，";

const median = (values: number[]): number => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];
const show = (name: string, value: string, goal?: string) =>
  console.log(`${name}: ${value}${goal ? ` (to reach: ${goal})` : ""}`);
const ms = (value: number) => `${value.toFixed(value < 100 ? 1 : 0)} ms`;

const home = await TestHome.open();
await home.control("house", { devices: DEVICES });

async function stateOf(lamp: string, change = {}): Promise<Record<string, string>> {
  return (await home.control("state", { device: `房间1${lamp.slice(0, -1)}`, ...change })) as Record<string, string>;
}
const dim = (diming: number) => stateOf(DIMMER, { function: { switch_ch1: true, diming } });

/** Bytes over the wire until the login screen can be used, on a phone that has none of them yet. */
async function loginDownload(): Promise<number> {
  const page = await home.phone();
  await page.getByRole("button", { name: "登录/注册", exact: true }).click({ trial: true });
  const sizes = await page.evaluate(() =>
    performance.getEntries().map((entry) => (entry instanceof PerformanceResourceTiming ? entry.transferSize : 0)),
  );
  await page.context().close();
  return sizes.reduce((sum, size) => sum + size);
}

/** Opens the page again with the saved account, five times, until it shows a card whose label begins as `prepare` says. */
async function opening(page: Page, prepare: (round: number) => string | Promise<string>): Promise<number> {
  const times: number[] = [];
  for (let round = 1; round <= 5; round++) {
    const label = await prepare(round);
    await page.evaluate(([name, value]) => sessionStorage.setItem(name, value), [AWAITED, label]);
    await page.reload({ waitUntil: "commit" });
    await page.waitForFunction(() => window.probe?.shown);
    times.push(await page.evaluate(() => window.probe.shown!));
  }
  return median(times);
}

/** Until the home is there, while the cloud keeps silent. */
async function openingCached(page: Page): Promise<number> {
  await home.control("rest", { request: "INIT_DATA", hang: true });
  const time = await opening(page, () => DIMMER);
  await home.control("calm");
  return time;
}

/** Until a lamp shows what it was set to just before. */
const openingLive = (page: Page): Promise<number> =>
  opening(page, async (round) => {
    await dim(90 + round);
    return `${DIMMER}开，亮度${90 + round}%`;
  });

async function repaint(page: Page): Promise<number> {
  const { deviceKey } = await stateOf(DIMMER);
  await page.evaluate(([label, key]) => window.probe.watch(label, key), [DIMMER, deviceKey]);
  for (let round = 0; round < ROUNDS; round++) {
    // A report comes at any moment of a frame.
    await sleep(Math.random() * 17);
    await dim(1 + round);
    await page.waitForFunction((before) => window.probe.repaints.length > before, round);
  }
  return median(await page.evaluate(() => window.probe.repaints));
}

/** Frames a second, and the longest wait for one; a list that is named passes by meanwhile, from end to end. */
const frames = (page: Page, scrolled?: string): Promise<{ perSecond: number; longest: number }> =>
  page.evaluate(
    ([span, list]) =>
      new Promise((done) => {
        const box = list ? document.querySelector(list) : null;
        const begun = performance.now();
        let [count, last, longest] = [0, begun, 0];
        const frame = (now: number) => {
          count++;
          longest = Math.max(longest, now - last);
          last = now;
          if (box) box.scrollTop = ((box.scrollHeight - box.clientHeight) * (now - begun)) / span;
          if (now - begun < span) requestAnimationFrame(frame);
          else done({ perSecond: (count * 1000) / (now - begun), longest });
        };
        requestAnimationFrame(frame);
      }),
    [WATCHED, scrolled] as const,
  );

/** The same while the devices on screen report. */
async function framesUnderReports(page: Page) {
  await home.control("reports", { perSecond: 100, devices: 20 });
  const seen = await frames(page);
  await home.control("reports");
  return seen;
}

/** From the tap that confirms a name to the list of the devices that bear it, as the name grows by letters. */
async function filtering(page: Page): Promise<number> {
  const times: number[] = [];
  for (const name of ["", "灯", "灯1", "灯12", "灯123", "", "开", "开关", "开关1", "开关19", ""]) {
    await page.locator(".filterbar button").last().click();
    await page.getByRole("alertdialog").getByRole("textbox").fill(name);
    times.push(
      await page.evaluate(
        () =>
          new Promise<number>((done) => {
            const { port1, port2 } = new MessageChannel();
            // Asked for first, so it is read first once the frame has been painted.
            requestAnimationFrame(() => port2.postMessage(0));
            const begun = performance.now();
            document.querySelector<HTMLElement>(".box footer button:last-child")!.click();
            port1.onmessage = () => done(performance.now() - begun);
          }),
      ),
    );
  }
  return median(times);
}

async function commands(page: Page): Promise<number> {
  for (let round = 0; round < ROUNDS; round++) {
    await page.evaluate((label) => document.querySelector<HTMLElement>(`[aria-label^="${label}"]`)!.click(), SWITCH);
    await page.waitForFunction((before) => window.probe.answers.length > before, round);
  }
  return median(await page.evaluate(() => window.probe.answers));
}

/** The same command and answer for a client that sits on the broker's own socket. */
async function plainCommands(): Promise<number> {
  const { account, ports } = home.demo;
  const reply = await fetch(`${serverSets({ demo: ports }).product.IP}/noauth/user/login`, {
    method: "POST",
    body: JSON.stringify({ type: "wechat", wechat: account.name, password: account.password }),
  });
  const { brokerName: username, brokerPassword: password, domain } = (await reply.json()) as Record<string, string>;
  const client = await connectAsync(`mqtt://127.0.0.1:${ports.broker}`, { username, password });
  (client.stream as Socket).setNoDelay(true);
  const { deviceKey, gatewayDeviceKey } = await stateOf(SWITCH);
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
  return median(times);
}

show("download until the login screen answers", `${Math.round((await loginDownload()) / 1000)} kB`, "250 kB");

const page = await home.phone();
await page.addInitScript(installProbe, AWAITED);
const devtools = await page.context().newCDPSession(page);
await home.logIn(page);
for (const { rate, speed, cached, opened, answered } of [
  { rate: 1, speed: "full speed", cached: "500 ms", opened: "800 ms", answered: "2 ms" },
  { rate: 4, speed: "processor slowed 4 times", cached: "1500 ms", opened: "2500 ms" },
]) {
  await devtools.send("Emulation.setCPUThrottlingRate", { rate });
  show(`page opened -> home as last known on screen, ${speed}`, ms(await openingCached(page)), cached);
  show(`page opened -> live device state on screen, ${speed}`, ms(await openingLive(page)), opened);
  await sleep(1500);
  show(`state report -> card repainted, ${speed}`, ms(await repaint(page)), "16 ms");
  const smoothness = ({ perSecond, longest }: Awaited<ReturnType<typeof frames>>) =>
    `${perSecond.toFixed(1)}, longest wait ${ms(longest)}`;
  show(`frames a second under 100 reports, ${speed}`, smoothness(await framesUnderReports(page)), "55");
  const [own, plain] = [await commands(page), await plainCommands()];
  const ratio = `${(own / plain).toFixed(1)} times a plain TCP client's ${ms(plain)}`;
  show(`command -> reply through page, host and broker, ${speed}`, `${ms(own)}, ${ratio}`, answered);
  await press(page, "我的");
  await press(page, "设备管理");
  await button(page, "灯1").waitFor();
  // A phone has no mouse that hovers over every row.
  await page.mouse.move(0, 0);
  show(`scrolling through all devices: frames a second, ${speed}`, smoothness(await frames(page, ".longlist")), "55");
  show(`one more letter in the name filter -> list painted, ${speed}`, ms(await filtering(page)), "50 ms");
  await press(page, "返回");
  await press(page, "我家");
}
await devtools.send("HeapProfiler.collectGarbage");
const { usedSize } = (await devtools.send("Runtime.getHeapUsage")) as { usedSize: number };
show("memory of the page after collection", `${(usedSize / 1e6).toFixed(1)} MB`, "12 MB");
await home.close();
