import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { testHome } from "./testHome";
import { button, press, type, typeVoiceCommand, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  await home.control("house", { show: true });
  page = await home.loggedInPhone();
  await press(page, "红外影音");
});

const stateOf = async (appliance: string) => ((await home.control("appliances")) as Record<string, Fields>)[appliance]!;
const isOn = async (appliance = "电视") => (await stateOf(appliance))["acPower"] === 0;

/** Presses the old remote repeatedly, because users can't see when the IR blaster starts to listen. */
async function teach(appliance = "电视", key = "开/关"): Promise<void> {
  const isTaught = async () => {
    await home.control("remote", { appliance, key });
    return page.getByText("学习成功").isVisible();
  };
  await expect.poll(isTaught, { interval: 200 }).toBe(true);
}

test("a television's power key can be learned from its old remote, and switches the television", async () => {
  await press(page, "卧室电视，点击进入");
  await button(page, "开/关").click({ delay: 700 });
  await press(page, "确定");
  await teach();
  // The television has reacted to its old remote, too.
  const wasOn = await isOn();
  await press(page, "开/关");
  await waitForText(page, "控制信息发送成功");
  expect(await isOn()).toBe(!wasOn);
});

test("voice commands switch an air conditioner on and off with a custom remote", async () => {
  await page.goBack();
  await press(page, "自定义遥控，点击进入");
  await button(page, "关机").click({ delay: 700 });
  await press(page, "确定");
  await teach("空调", "关");
  await page.goBack();
  await press(page, "语音控制");
  for (const [verb, state] of [
    ["打开", true],
    ["关闭", false],
  ] as const) {
    await typeVoiceCommand(page, `${verb}自定义遥控`);
    await expect.poll(() => isOn("空调")).toBe(state);
  }
  await press(page, "返回");
});

test("code sets can be tried until the air conditioner reacts, and the selected one controls it", async () => {
  await home.control("house");
  await page.reload();
  await press(page, "次卧");
  await press(page, "空调，点击进入");
  await press(page, "海岚");
  for (;;) {
    // The message of the previous attempt may still be visible.
    const reply = page.waitForResponse((response) => response.request().headers()["x-order"]?.includes("match"));
    await press(page, "开关");
    await reply;
    await waitForText(page, "发送成功");
    if (await isOn("空调")) break;
    await page.getByRole("button", { name: /^换一个/ }).click();
  }
  await press(page, "能匹配");
  await press(page, "空调，点击进入");
  await press(page, "开关");
  const degrees = page.getByRole("spinbutton").last();
  while ((await degrees.getAttribute("aria-valuetext")) !== "24℃") await degrees.press("ArrowUp");
  await press(page, "确定");
  // `acTemp` is counted from 16 ℃.
  await expect.poll(() => stateOf("空调")).toMatchObject({ acPower: 0, acMode: 0, acTemp: 8 });
});

test("a custom remote can be built key by key, and a scene can use one of its keys", async () => {
  await press(page, "更多");
  await press(page, "点击添加关联设备");
  await press(page, "自定义");
  await waitForText(page, "编辑设备");
  await page.goBack();
  await press(page, "自定义，点击进入");
  await press(page, "电视");
  await press(page, "开/关");
  await press(page, "开始学习");
  await teach();
  await press(page, "完成");
  await button(page, "添加").waitFor();
  await press(page, "完成");

  await press(page, "常用");
  await press(page, "全部");
  await press(page, "添加");
  await type(page, "输入名称", "看电视");
  await press(page, "添加设备");
  await press(page, "全部房间");
  await page.getByRole("option", { name: "次卧" }).click();
  await button(page, "自定义").first().click();
  await press(page, "保存");
  await waitForText(page, "普通红外开关");
  await press(page, "保存");
  const wasOn = await isOn();
  await press(page, "看电视");
  await expect.poll(() => isOn()).toBe(!wasOn);
});
