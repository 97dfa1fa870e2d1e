import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { press, waitForText } from "./userActions";

const home = testHome();

test("a camera's alarms can be viewed with their images and cleared, which keeps the alarms of other devices", async () => {
  await home.control("camera", { device: "书房花园摄像头", move: true });
  await home.control("state", { device: "厨房烟雾报警器", function: { trig: true } });
  const page = await home.loggedInPhone();
  await press(page, "书房");
  await page.getByRole("button", { name: /^花园摄像头，/ }).click();
  await press(page, "报警信息");
  await page.getByRole("button", { name: "截图" }).first().click();
  const picture = page.locator(".alarmpicture img");
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
  await page.goBack();
  await picture.waitFor({ state: "detached" });

  await press(page, "清空");
  await press(page, "确定");
  await waitForText(page, "暂无消息,点击刷新");
  await press(page, "返回");
  await press(page, "返回");
  await page.getByRole("button", { name: "消息中心" }).click();
  await waitForText(page, "厨房烟雾报警器：烟雾告警");
  expect(await page.getByText("书房花园摄像头").count()).toBe(0);
});
