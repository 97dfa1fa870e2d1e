import { expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { testHome } from "./testHome";
import { button, press, waitForText } from "./userActions";

const home = testHome();

test("a body sensor can be set up to switch lamps, and a climate sensor shows its readings", async () => {
  await home.control("house", { show: true });
  const page = await home.loggedInPhone();
  await press(page, "传感器");
  await press(page, "红外感应器，有人");
  await press(page, "设备联动");
  await press(page, "选择联动设备");
  await press(page, "灯光");
  await press(page, "完成");
  await page.getByRole("button", { name: /^关灯延迟/ }).tap();
  await press(page, "5分钟");
  await press(page, "确定");
  await press(page, "保存");
  await button(page, "红外感应器，设备联动").waitFor();
  const stateOf = (device: string, more?: Fields) => home.control("state", { device, ...more }) as Promise<Fields>;
  const { deviceKey } = await stateOf("照明灯光");
  expect(await stateOf("传感器红外感应器")).toMatchObject({
    function: { model: "control", delay_time: 300 },
    configuration: { configlist: [{ channel: 1, slave_deviceKey: deviceKey, slave_channel: 1 }] },
  });
  await stateOf("照明灯光", { on: false });
  await stateOf("传感器红外感应器", { function: { people: true, light: 10 } });
  expect(await stateOf("照明灯光")).toMatchObject({ function: { switch_ch1: true } });

  await page.getByRole("button", { name: /^环境传感器，/ }).tap();
  await waitForText(page, "320Lux");
  await stateOf("传感器环境传感器", { function: { illumination: 0 } });
  await waitForText(page, "0Lux");
});
