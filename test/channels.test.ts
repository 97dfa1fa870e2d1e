import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { testHome } from "./testHome";
import { press, waitForText } from "./userActions";

const home = testHome();
beforeAll(async () => {
  await home.control("house", { show: true });
});

const names = (page: Page) => page.getByRole("textbox", { name: "名称" });

async function openSettings(page: Page): Promise<void> {
  await page.getByRole("button", { name: "照明", exact: true }).tap();
  await page.getByRole("button", { name: /^四路CT 2，/ }).click({ delay: 600 });
  await names(page).first().waitFor();
}

/** Returns the names and icons in the last save request. */
async function savedLast(): Promise<unknown> {
  const { calls } = (await home.control("log")) as { calls: Fields[] };
  const { body } = calls.findLast(({ name }) => name === "MANAGE_VIRTUAL_DEVICE")!;
  return body.vdeviceList.map(({ alias, icon }: Fields) => [alias, icon]);
}

test("a phone that only has its cached home doesn't undo another phone's changes of the channels", async () => {
  const first = await home.phone();
  await home.logIn(first);
  await home.copied(first, "四路CT 4");
  await first.close();

  const second = await home.phone();
  await home.logIn(second);
  await openSettings(second);
  await names(second).first().fill("射灯");
  await press(second, "删除 四路CT 3");
  await press(second, "点击添加关联设备");
  await press(second, "选择设备类型 灯3");
  await press(second, "插座");
  await press(second, "插座3");
  await press(second, "保存");
  await waitForText(second, "保存成功");
  // The cloud's notice updates the cards.
  await second.getByRole("button", { name: /^射灯，/ }).waitFor();

  await home.control("rest", { request: "INIT_DATA", hang: true });
  const again = await home.openApp(first.context());
  await openSettings(again);
  await names(again).nth(1).fill("壁灯");
  await press(again, "保存");
  await waitForText(again, "保存成功");
  expect(await savedLast()).toEqual([
    ["射灯", null],
    ["壁灯", null],
    ["四路CT 4", null],
    ["插座3", 2],
  ]);
});

test("two phones that edit the channels at the same time, without the broker, don't undo each other's changes", async () => {
  await home.control("calm");
  await home.control("house", { show: true });
  const phones = [await home.phone(), await home.phone()] as const;
  for (const phone of phones) {
    await home.logIn(phone);
    await openSettings(phone);
  }
  await home.control("broker", { running: false });
  const [first, second] = phones;
  await names(first).nth(0).fill("射灯");
  await press(first, "删除 四路CT 3");
  await press(first, "保存");
  await waitForText(first, "保存成功");
  await names(second).nth(1).fill("壁灯");
  await press(second, "保存");
  await waitForText(second, "保存成功");
  expect(await savedLast()).toEqual([
    ["射灯", null],
    ["壁灯", null],
    ["四路CT 4", null],
  ]);
});
