import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { press, scrollTo, type, waitForText } from "./userActions";

const home = testHome();

test("a key of an old switch can have one function for a short press and another one for a long press", async () => {
  await home.control("house", { show: true });
  const page = await home.loggedInPhone();
  await press(page, "我的");
  await page.getByText("设备管理").click();
  await scrollTo(page, "面板适配器", "智能网关");
  await press(page, "面板适配器");
  const keys = page.locator(".eight button");

  const teach = async (text: string, name: string, state: "开" | "关") => {
    await waitForText(page, text);
    await page.getByRole("button", { name: /^情景模式/ }).click();
    await type(page, "请输入名称", name);
    await page.getByRole("button", { name: /^添加 / }).click();
    await press(page, "灯光");
    await press(page, "保存");
    await page.getByRole("group", { name: "灯光" }).getByRole("button", { name: state }).click();
    await press(page, "保存");
    // Back on the page with the key's function.
    await waitForText(page, text);
    await page.goBack();
  };
  await keys.nth(1).click();
  await teach("按钮类型", "亮灯", "开");
  await expect.poll(() => keys.nth(1).textContent()).toBe("亮灯");
  await keys.nth(1).click({ delay: 700 });
  await teach("长按按钮类型", "熄灯", "关");

  const adapter = { device: "面板面板适配器", key: 2 };
  for (const long of [false, true, false]) {
    await home.control("press", { ...adapter, long });
    await expect.poll(() => home.isOn("照明灯光")).toBe(!long);
  }
});
