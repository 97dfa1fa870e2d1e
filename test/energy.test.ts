import { expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { testHome } from "./testHome";
import { press, waitForText } from "./userActions";

const home = testHome();

test("limits of a meter are saved, and shown when the page is opened again", async () => {
  await home.control("house", { show: true });
  const page = await home.loggedInPhone();
  await press(page, "能源");
  await page.getByRole("button", { name: /^导轨电表，/ }).tap();
  const field = page.getByRole("textbox");

  await press(page, "越限保护");
  await field.fill("3000");
  await press(page, "确定");
  await waitForText(page, "限值设置成功");
  await press(page, "用电量限制");
  await field.fill("0.29");
  await press(page, "确定");
  const shown = async () => {
    await press(page, "用电量限制");
    const text = await field.inputValue();
    await page.getByRole("alertdialog").getByRole("button", { name: "取消", exact: true }).click();
    return text;
  };
  await expect.poll(shown).toBe("0.29");

  const state = (await home.control("state", { device: "能源导轨电表" })) as Fields;
  expect([state["configuration"].over_power, state["function"].limit_electricity]).toEqual([3, 29]);
});

test("on a narrow phone, a month's chart has evenly distributed day labels", async () => {
  await home.control("house", { show: true });
  const page = await home.loggedInPhone({ viewport: { width: 360, height: 640 } });
  await press(page, "能源");
  await page.getByRole("button", { name: /^导轨电表，/ }).tap();
  await press(page, "月");
  await page.locator(".date").click();
  await press(page, "上一页");
  await press(page, "十二月");
  await press(page, "查询");
  const days = () => page.locator(".chart text").allTextContents();
  const odd = Array.from({ length: 16 }, (_, place) => String(2 * place + 1));
  await expect.poll(days).toEqual(expect.arrayContaining(odd));
});
