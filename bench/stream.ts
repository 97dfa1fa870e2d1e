import { extname } from "node:path";
import { setTimeout as sleep } from "node:timers/promises";
import type { Page } from "playwright-core";
import { build, type Rollup } from "vite";
import type { Candidate } from "./Candidate";
import type { StreamWindow } from "./streamPage";

const FOLDER = "/stream/";
const PAGE = `<!doctype html><body><video muted autoplay playsinline style="width:100%"></video>
  <script type="module" src="${FOLDER}page.js"></script>`;
/** How long frames are counted (s). */
const WATCHED = 10;

const pages = new WeakMap<Candidate, Promise<Page>>();

/** Opens a page with only a stream, at the app's own address, so that nothing else can delay the video. */
async function open({ home, page: app }: Candidate): Promise<Page> {
  const { output } = (await build({
    configFile: false,
    logLevel: "error",
    base: FOLDER,
    build: {
      write: false,
      rollupOptions: { input: "bench/streamPage.ts", output: { entryFileNames: "page.js" } },
    },
  })) as Rollup.RollupOutput;
  const files = new Map(
    output.map((file) => [FOLDER + file.fileName, file.type === "chunk" ? file.code : file.source]),
  );
  const context = await app
    .context()
    .browser()!
    .newContext({ viewport: { width: 390, height: 844 } });
  // The browser doesn't recognize that a page served by a Playwright route comes from this machine.
  await context.grantPermissions(["local-network-access"]);
  await context.route(`**${FOLDER}**`, (route) => {
    const { pathname } = new URL(route.request().url());
    const body = pathname === FOLDER ? PAGE : files.get(pathname);
    const contentType = extname(pathname) === ".js" ? "text/javascript" : "text/html";
    return body === undefined ? route.abort() : route.fulfill({ contentType, body: Buffer.from(body) });
  });
  const page = await home.openApp(context);
  await page.goto(new URL(FOLDER, page.url()).href);
  return page;
}

async function onStream(candidate: Candidate, measure: (page: Page, first: number) => Promise<number>) {
  const opening = pages.get(candidate) ?? open(candidate);
  pages.set(candidate, opening);
  const page = await opening;
  const address = `rtsp://127.0.0.1:${candidate.home.demo.ports.streams}/gate`;
  const first = await page.evaluate((url) => (window as unknown as StreamWindow).show(url), address);
  const measured = await measure(page, first);
  await page.evaluate(() => (window as unknown as StreamWindow).close());
  return [measured];
}

/** Measures the time from opening the stream until the first frame is shown (ms). */
export const firstPicture = (candidate: Candidate) => onStream(candidate, async (_, first) => first);

/** Measures the frames per second that are shown. */
export const picturesShown = (candidate: Candidate) =>
  onStream(candidate, async (page) => {
    const count = () => page.evaluate(() => [(window as unknown as StreamWindow).shown(), performance.now()]);
    const [before, begun] = await count();
    await sleep(WATCHED * 1000);
    const [after, ended] = await count();
    return ((after - before) * 1000) / (ended - begun);
  });
