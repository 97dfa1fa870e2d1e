import { mkdtempSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import { testHome } from "./testHome";

const said: string[] = [];
const folder = mkdtempSync(join(tmpdir(), "keys-"));
const home = testHome({ lan: { folder, certificatePort: 0, log: (line) => said.push(line) } });

test("a phone pairs with the code from the console, and stays paired after a restart of the host", async () => {
  const page = await home.phone({ ignoreHTTPSErrors: true });
  await page.getByText("此手机尚未配对").waitFor();

  const { origin } = new URL(page.url());
  // From another page, like a link in a chat.
  const link = /https:\S+/.exec(said.join("\n"))![0];
  await page.goto("data:text/html,");
  await page.evaluate((address) => location.assign(address), link);
  await home.logIn(page);
  expect(page.url()).toBe(`${origin}/`);
  // The files for the phone's home screen require pairing, too.
  const { data, errors } = await (await page.context().newCDPSession(page)).send("Page.getAppManifest");
  expect([errors, JSON.parse(data!).name]).toEqual([[], "智能家庭"]);
  await page.getByRole("button", { name: "沙发灯，开" }).tap();
  await page.getByRole("button", { name: "沙发灯，关" }).waitFor();

  await home.restartHost();
  await page.goto("data:text/html,");
  // The link's code is no longer valid, but the phone is paired.
  await page.evaluate((address) => location.assign(address), link);
  await page.getByRole("button", { name: "沙发灯，关" }).tap();
  await page.getByRole("button", { name: "沙发灯，开" }).waitFor();
});
