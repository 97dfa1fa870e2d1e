import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { testHome } from "./testHome";
import { press, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
});

const room = (name: string) => page.locator(".roomlist .r", { hasText: name });

async function rename(name: string): Promise<void> {
  await page.getByRole("button", { name: "房间名称" }).click();
  await page.getByRole("textbox").fill(name);
  await press(page, "确定");
}

test("a room can be added with an icon, opened, renamed and deleted", async () => {
  await press(page, "添加");
  await page.getByRole("menuitem", { name: "添加房间" }).click();
  await rename("阁楼");
  await press(page, "房间图标");
  await press(page, "书房1");
  await press(page, "确定");
  await press(page, "保存");
  await waitForText(page, "添加房间成功");

  await press(page, "房间");
  await room("阁楼").click();
  await waitForText(page, "该房间没有任何设备");
  await page.goBack();

  await room("阁楼").click({ delay: 600 });
  await rename("画室");
  await press(page, "保存");
  await room("画室").click({ delay: 600 });
  await press(page, "删除房间");
  await press(page, "确定");
  await waitForText(page, "删除房间成功");
  await expect.poll(() => room("画室").count()).toBe(0);
});
