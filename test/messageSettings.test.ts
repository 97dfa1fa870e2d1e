import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { press, waitForText } from "./userActions";

const home = testHome();

test("an alarm has the selected sound, and doesn't arrive while notifications are off", async () => {
  const page = await home.loggedInPhone();
  await page.evaluate(() => {
    // A headless browser shows no notifications, even if it has the permission.
    Object.defineProperty(Notification, "permission", { get: () => "granted" });
    const { start } = OscillatorNode.prototype;
    OscillatorNode.prototype.start = function (when) {
      document.title += ` ${this.frequency.value}`;
      start.call(this, when);
    };
  });
  const heard = async () => {
    const title = await page.evaluate(() => {
      const { title } = document;
      document.title = "";
      return title;
    });
    return [...new Set(title.match(/\d+/g))];
  };
  await press(page, "我的");
  await press(page, "设置");
  await press(page, "消息设置");
  await press(page, "推送声音");
  await page.getByRole("button", { name: "默认", pressed: true }).waitFor();
  await press(page, "警笛");
  const siren = await heard();
  expect(siren).toHaveLength(2);
  await press(page, "保存");
  const isOn = page.getByRole("switch", { name: "是否接受推送消息", checked: true });
  await isOn.waitFor();

  expect(await home.control("push", { title: "报警信息" })).toBe(1);
  await expect.poll(heard).toEqual(siren);
  await page.getByRole("alert").getByRole("button", { name: "关闭" }).click();
  await isOn.click();
  await expect.poll(() => home.control("push")).toBe(0);
  await page.getByRole("switch", { checked: false }).click();
  await isOn.waitFor();
  await home.restartHost();
  await waitForText(page, "暂时连不上推送服务，此手机收不到报警信息");
  await isOn.waitFor();
  expect(await home.control("push", { title: "报警信息" })).toBe(1);
});
