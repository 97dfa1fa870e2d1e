import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { button, press, waitForText } from "./userActions";

const home = testHome();

test("a camera detects motion if its new plan is on", async () => {
  const page = await home.loggedInPhone();
  await press(page, "书房");
  await page.getByRole("button", { name: /^花园摄像头，/ }).click({ delay: 600 });
  await press(page, "动检提醒时间");
  await press(page, "移除 00:00 ~ 23:59");
  await press(page, "确定");
  await press(page, "添加");
  await page.getByRole("button", { name: /^重复周期/ }).click();
  await press(page, "执行一次");
  await page.goBack();
  await press(page, "保存");
  await waitForText(page, "仅一次");
  // The phone's back key also opens the unsaved-changes prompt.
  await page.goBack();
  await button(page, "保存").last().click();
  await page.getByRole("switch", { name: "动检计划", checked: true }).waitFor();

  const rules = async () => {
    const { rules } = (await home.control("camera", { device: "书房花园摄像头" })) as { rules: unknown };
    return rules;
  };
  const midnight = expect.stringMatching(/^\d{4}-\d\d-\d\d 00:00:00$/);
  expect(await rules()).toMatchObject([{ enable: true, period: "once", beginTime: midnight, endTime: midnight }]);
  await page.getByRole("switch", { name: "动检计划" }).click();
  await expect.poll(rules).toMatchObject([{ enable: false }]);
});
