import type { Browser, BrowserContext, BrowserContextOptions, Page } from "playwright-core";
import type { Fields } from "#app/base/records";
import { type RunningDemo, startDemo } from "../src/demo/demo";
import { type HostOptions, type RunningHost, startHost } from "../src/host/host";
import { ANY_PORTS, type DemoPorts, pageAccess } from "../src/settings";
import { openBrowser } from "./browser";

/** A running app with its own demo home. */
export class TestHome {
  demo!: RunningDemo;
  #host!: RunningHost;
  #options!: HostOptions;
  #browser!: Browser;
  readonly #errors: Error[] = [];

  static async open(): Promise<TestHome> {
    const home = new TestHome();
    await home.start();
    return home;
  }

  /**
   * `reach` returns the ports by which the host reaches the demo home, if they differ from the home's ports. `browser`
   * contains arguments for starting the browser.
   */
  async start(
    more: Partial<HostOptions> = {},
    reach = async (ports: DemoPorts) => ports,
    browser: string[] = [],
  ): Promise<void> {
    this.demo = await startDemo(ANY_PORTS);
    // Otherwise the home's linkage for the night could switch lamps off during a test.
    await this.control("clock", { at: "2027-01-04 12:00:00" });
    const demo = await reach(this.demo.ports);
    this.#options = { port: 0, page: "dist/page", ...pageAccess({ demo }), ...more };
    this.#host = await startHost(this.#options);
    this.#browser = await openBrowser(browser);
  }

  /** Stops the host and starts it again at the same address. */
  async restartHost(): Promise<void> {
    const port = Number(new URL(this.#host.address).port);
    await this.#host.close();
    this.#host = await startHost({ ...this.#options, port });
  }

  /** Opens the app on a phone without any stored data. */
  async phone(options: BrowserContextOptions = {}): Promise<Page> {
    const context = await this.#browser.newContext({
      viewport: { width: 390, height: 844 },
      hasTouch: true,
      isMobile: true,
      locale: "zh-CN",
      // A screen that is sliding out would still count as visible.
      reducedMotion: "reduce",
      ...options,
    });
    return this.openApp(context);
  }

  /** Opens the app on a new phone, and logs in by password. */
  async loggedInPhone(options?: BrowserContextOptions): Promise<Page> {
    const page = await this.phone(options);
    await this.logIn(page);
    return page;
  }

  /** Opens the app on a phone that still has the data of earlier sessions. */
  async openApp(phone: BrowserContext): Promise<Page> {
    const page = await phone.newPage();
    page.on("pageerror", (error) => this.#errors.push(error));
    page.setDefaultTimeout(20_000);
    await page.goto(this.#host.address);
    return page;
  }

  /** Logs in by password. */
  async logIn(page: Page): Promise<void> {
    const { name, password } = this.demo.account;
    await page.getByText("账号登录/注册").click();
    await page.getByLabel("手机/用户名").fill(name);
    await page.getByLabel("密码").fill(password);
    await page.keyboard.press("Enter");
    await this.loggedIn(page);
  }

  /**
   * Waits until the home is shown and the login is saved. The app doesn't wait for the latter, which may take a second
   * longer on a busy machine.
   */
  async loggedIn(page: Page): Promise<void> {
    await page.locator(".card").first().waitFor();
    await this.#waitForStored(page, "autoLogin", "true");
  }

  /** Waits until the phone's cached home contains this text. */
  copied = (page: Page, text: string): Promise<void> => this.#waitForStored(page, "modelDB", text);

  /** Polls, because `waitForFunction` would accept the first result of an asynchronous function. */
  async #waitForStored(page: Page, key: string, awaited: string): Promise<void> {
    const isStored = async ([name, text]: string[]) => {
      const answer = <T>(request: IDBRequest<T>) =>
        new Promise<T>((done) => {
          request.onsuccess = () => done(request.result);
        });
      const store = await answer(indexedDB.open("home"));
      const entry = await answer(store.transaction("settings").objectStore("settings").get(name));
      store.close();
      return (await new Blob([entry?.file ?? entry]).text()).includes(text);
    };
    const end = Date.now() + 20_000;
    while (!(await page.evaluate(isStored, [key, awaited]))) {
      if (Date.now() > end) throw new Error(`${key} does not hold ${awaited}`);
      await page.waitForTimeout(50);
    }
  }

  /** Runs an action of the demo home's control endpoint. */
  async control(action: string, body: unknown = {}): Promise<unknown> {
    const url = `http://127.0.0.1:${this.demo.ports.control}/${action}`;
    const reply = await fetch(url, { method: "POST", body: JSON.stringify(body) });
    if (!reply.ok) throw new Error(`${action}: ${await reply.text()}`);
    return reply.json();
  }

  /** Whether a device is on, by its own state. */
  async isOn(device: string): Promise<boolean> {
    return ((await this.control("state", { device })) as Fields)["function"]["switch_ch1"];
  }

  /** Ends everything that was started. Throws an error if a page has thrown one, even if all tests have passed. */
  async close(): Promise<void> {
    await this.#browser?.close();
    await this.#host?.close();
    await this.demo?.close();
    if (this.#errors.length > 0) throw this.#errors[0];
  }
}
