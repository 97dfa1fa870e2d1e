import { expect, test } from "vitest";
import { CAMERA_ARGUMENTS } from "./browser";
import { testHome } from "./testHome";
import { press, shownFrameCount, waitForText } from "./userActions";

const home = testHome({}, undefined, CAMERA_ARGUMENTS);

test("a user can watch a camera, talk, and save a photo and a video, which stay until they are deleted", async () => {
  const page = await home.loggedInPhone();
  await press(page, "书房");
  await page.getByRole("button", { name: /^花园摄像头，/ }).click();
  await press(page, "监视");
  await expect.poll(() => shownFrameCount(page), { timeout: 10_000 }).toBeGreaterThan(5);
  await press(page, "截图");
  await waitForText(page, "保存成功");
  await press(page, "对讲");
  await press(page, "录像");
  const heard = async () => ((await home.control("camera", { device: "书房花园摄像头" })) as { heard: number }).heard;
  await expect.poll(heard, { timeout: 10_000 }).toBeGreaterThanOrEqual(24_000);
  // The video is saved up to this point.
  await press(page, "返回");

  await press(page, "手机录像");
  await page.locator(".clips button").click();
  await expect.poll(() => shownFrameCount(page), { timeout: 10_000 }).toBeGreaterThan(5);
  await press(page, "返回");
  await press(page, "截图相册");
  await page.locator(".clips button").click();
  await press(page, "删除");
  await press(page, "确定");
  await waitForText(page, "暂无数据");
});
