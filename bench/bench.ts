import type { Socket } from "node:net";
import { connectAsync } from "mqtt";
import type { CDPSession, Page } from "playwright-core";
import { serverSets } from "../src/settings";
import { TestHome } from "../test/home";
import { installProbe } from "./probe";

const DEVICES = 1000;
const ROUNDS = 60;

const median = (values: number[]): number => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];
const show = (name: string, value: string, goal: string) => console.log(`${name}: ${value} (to reach: ${goal})`);
const ms = (value: number) => `${value.toFixed(value < 10 ? 2 : 0)} ms`;

async function openPhone(home: TestHome): Promise<{ page: Page; devtools: CDPSession }> {
  const page = await home.phone();
  await page.addInitScript(installProbe);
  return { page, devtools: await page.context().newCDPSession(page) };
}

/** Bytes over the wire until the login screen can be used. */
async function loginDownload(home: TestHome): Promise<void> {
  const { page, devtools } = await openPhone(home);
  let bytes = 0;
  devtools.on("Network.loadingFinished", ({ encodedDataLength }) => {
    bytes += encodedDataLength;
  });
  await devtools.send("Network.enable");
  await devtools.send("Network.setCacheDisabled", { cacheDisabled: true });
  await page.reload({ waitUntil: "commit" });
  await page.getByRole("button", { name: "登录/注册", exact: true }).click({ trial: true });
  show("download until the login screen answers", `${Math.round(bytes / 1000)} kB`, "250 kB");
  await page.context().close();
}

/** Opens the page again with the saved account. */
async function opening(page: Page): Promise<number> {
  await page.reload({ waitUntil: "commit" });
  await page.waitForFunction(() => window.probe?.firstCard !== undefined);
  return page.evaluate(() => window.probe.firstCard!);
}

async function repaint(home: TestHome, page: Page, lamp: string): Promise<number> {
  await page.evaluate((label) => window.probe.watch(label), lamp);
  for (let round = 0; round < ROUNDS; round++) {
    await home.control("state", { device: `房间1${lamp}`, on: round % 2 === 0 });
    await page.waitForTimeout(30);
  }
  return median(await page.evaluate(() => window.probe.repaints));
}

/** Frames a second while devices report, and the longest wait for one. */
async function frames(home: TestHome, page: Page): Promise<{ rate: number; longest: number }> {
  await home.control("reports", { perSecond: 100, devices: DEVICES });
  const seen = await page.evaluate(
    () =>
      new Promise<{ rate: number; longest: number }>((done) => {
        const begun = performance.now();
        let [count, last, longest] = [0, begun, 0];
        const frame = (now: number) => {
          count++;
          longest = Math.max(longest, now - last);
          last = now;
          if (now - begun < 5000) requestAnimationFrame(frame);
          else done({ rate: (count * 1000) / (now - begun), longest });
        };
        requestAnimationFrame(frame);
      }),
  );
  await home.control("reports");
  return seen;
}

async function commands(page: Page, lamp: string): Promise<number> {
  for (let round = 0; round < ROUNDS; round++) {
    await page.evaluate((label) => {
      document.querySelector<HTMLElement>(`[aria-label^="${label}"]`)?.click();
    }, lamp);
    await page.waitForTimeout(20);
  }
  return median(await page.evaluate(() => window.probe.answers));
}

/** The same command and answer for a client that sits on the broker's own socket. */
async function plainCommands(home: TestHome): Promise<number> {
  const { account, ports } = home.demo;
  const servers = serverSets({ port: 0, demo: ports });
  const reply = await fetch(`${servers.product.IP}/noauth/user/login`, {
    method: "POST",
    body: JSON.stringify({ type: "wechat", wechat: account.name, password: account.password, appType: 1 }),
  });
  const { brokerName, brokerPassword, domain } = (await reply.json()) as Record<string, string>;
  const client = await connectAsync(`mqtt://127.0.0.1:${ports.broker}`, {
    username: brokerName,
    password: brokerPassword,
  });
  (client.stream as Socket).setNoDelay(true);
  const lamp = (await home.control("state", { device: "房间1灯1" })) as Record<string, string>;
  const { deviceKey, gatewayDeviceKey } = lamp;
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

const home = await TestHome.open();
await home.control("house", { devices: DEVICES });
await loginDownload(home);

const { page, devtools } = await openPhone(home);
await home.logIn(page);
for (const slowed of [1, 4]) {
  const speed = slowed === 1 ? "full speed" : `processor slowed ${slowed} times`;
  await devtools.send("Emulation.setCPUThrottlingRate", { rate: slowed });
  const openings: number[] = [];
  for (let round = 0; round < 5; round++) openings.push(await opening(page));
  show(`page opened -> first device on screen, ${speed}`, ms(median(openings)), slowed === 1 ? "800 ms" : "2500 ms");
  await page.waitForTimeout(1500);
  show(`state report -> card repainted, ${speed}`, ms(await repaint(home, page, "灯1")), "16 ms");
  const { rate, longest } = await frames(home, page);
  show(`frames a second under 100 reports, ${speed}`, `${rate.toFixed(1)}, longest wait ${ms(longest)}`, "55");
  if (slowed === 1) {
    const own = await commands(page, "灯1");
    const plain = await plainCommands(home);
    show("command -> reply through page, host and broker", ms(own), "2 ms");
    show("the same to a plain TCP client", `${ms(plain)}, ratio ${(own / plain).toFixed(1)}`, "-");
  }
}
await devtools.send("HeapProfiler.collectGarbage");
const { usedSize } = (await devtools.send("Runtime.getHeapUsage")) as { usedSize: number };
show("memory of the page after collection", `${(usedSize / 1e6).toFixed(1)} MB`, "12 MB");
await home.close();
process.exit();
