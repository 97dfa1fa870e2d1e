import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { press } from "./userActions";

const home = testHome();

test("a lamp and a Wi-Fi socket can be upgraded, and the new firmware isn't offered again", async () => {
  const page = await home.loggedInPhone();
  await press(page, "我的");
  await press(page, "设置");
  const open = () => press(page, "设备升级");
  const offer = (kind: string) => page.locator(".upgrades section", { hasText: kind });
  const kinds = [
    ["渐变调光执行器", "渐变调光"],
    ["WiFi插座10A", "插座"],
  ];
  await open();
  for (const [kind, device] of kinds) {
    await offer(kind).getByText(device, { exact: true }).click();
    await offer(kind).getByRole("button", { name: "立即升级" }).click();
    await offer(kind).waitFor({ state: "detached" });
  }
  const look = async () => {
    await page.goBack();
    await open();
    await page.locator(".upgrades section").first().waitFor();
    return Promise.all(kinds.map(([kind]) => offer(kind).count()));
  };
  expect(await look(), "they are still at it").toEqual([1, 1]);
  await expect.poll(look, { timeout: 20_000, interval: 1000 }).toEqual([0, 0]);
});
