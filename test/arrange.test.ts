import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { dragTo } from "./drag";
import { testHome } from "./testHome";
import { button, press, type, waitForText } from "./userActions";

const home = testHome();
/** The phones of two users in the same home. */
let [mine, theirs]: Page[] = [];
beforeAll(async () => {
  [mine, theirs] = await Promise.all([home.phone(), home.phone()]);
  await Promise.all([home.logIn(mine), home.logIn(theirs)]);
});

const room = (page: Page, name: string) => page.locator(".roomlist .r", { hasText: name });
const card = (page: Page, name: string) => page.locator(".card:visible", { hasText: name });

async function nameRoom(page: Page, name: string): Promise<void> {
  await page.getByRole("button", { name: "房间名称" }).click();
  await page.getByRole("textbox").fill(name);
  await press(page, "确定");
  await press(page, "保存");
}

test("one phone adds, sorts, renames and deletes a room and moves a lamp there, and another phone shows each change", async () => {
  await press(theirs, "房间");
  await press(mine, "添加");
  await mine.getByRole("menuitem", { name: "添加房间" }).click();
  await nameRoom(mine, "阁楼");
  await waitForText(mine, "添加房间成功");
  await room(theirs, "阁楼").getByText("0/0").waitFor();

  // The lamp is on, and is counted in its new room.
  await press(mine, "客厅");
  await card(mine, "吊灯").click({ delay: 600 });
  await mine
    .getByRole("button", { name: /^所属房间/ })
    .first()
    .click();
  await mine.getByRole("button", { name: "阁楼" }).click();
  await press(mine, "保存");
  await waitForText(mine, "更改房间成功");
  await room(theirs, "阁楼").getByText("1/1").waitFor();
  await room(theirs, "阁楼").click();
  await card(theirs, "吊灯").waitFor();

  await mine.goBack();
  await press(mine, "房间管理");
  await press(mine, "排序");
  await mine.locator("h1:focus", { hasText: "排序" }).waitFor();
  const dragged = (name: string) => mine.locator(".dragged", { hasText: name });
  await dragTo(dragged("阁楼"), dragged("客厅"));
  await press(mine, "完成");
  await waitForText(mine, "保存成功");
  expect(await room(mine, "").first().textContent()).toBe("阁楼");

  await room(mine, "阁楼").click();
  await nameRoom(mine, "画室");
  await theirs.locator(".title h1", { hasText: "画室" }).waitFor();

  await room(mine, "画室").click();
  await press(mine, "删除房间");
  await press(mine, "确定");
  await waitForText(theirs, "该房间已经被删除， 请返回。");
  await theirs.goBack();
  await expect.poll(() => room(theirs, "画室").count()).toBe(0);
  // Its devices are now in the default room.
  await room(theirs, "客厅").click();
  await card(theirs, "吊灯").waitFor();
});

test("another phone's changes of a device are shown immediately", async () => {
  await card(theirs, "吊灯").click({ delay: 600 });
  await press(theirs, "重命名");
  await type(theirs, "重命名", "水晶灯");
  await press(theirs, "确定");
  await waitForText(theirs, "更改名称成功");
  await mine.goBack();
  await press(mine, "客厅");
  await card(mine, "水晶灯").waitFor();
  await press(theirs, "删除");
  await press(theirs, "确定");
  await waitForText(theirs, "删除成功");
  await card(mine, "水晶灯").waitFor({ state: "detached" });
  expect(await button(theirs, "重命名").count()).toBe(0);
});
