import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { press, typeVoiceCommand, waitForText } from "./userActions";

const home = testHome();

const isLit = () => home.isOn("客厅吊灯");

test("voice commands control a lamp, a scene and a zone", async () => {
  const page = await home.loggedInPhone();
  await press(page, "语音控制");
  await typeVoiceCommand(page, "关闭客厅吊灯");
  await waitForText(page, "控制成功");
  await expect.poll(isLit).toBe(false);
  await typeVoiceCommand(page, "打开客厅吊灯");
  await expect.poll(isLit).toBe(true);
  await typeVoiceCommand(page, "执行回家");
  await waitForText(page, '"回家" 情景模式执行成功');
  await typeVoiceCommand(page, "布防卫生间");
  await page.getByText(/^布防成功/).waitFor();
  await press(page, "返回");
  await press(page, "安防");
  await page.getByRole("button", { name: "卫生间 开启" }).waitFor();
});
