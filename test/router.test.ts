import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { press, type, waitForText } from "./userActions";

const home = testHome();
const kept = () => home.control("router");

test("a router can be set up from its own network, without a login", async () => {
  const page = await home.phone();
  await page.getByText("账号登录/注册").click();
  await press(page, "菜单");
  await press(page, "路由器设置");
  await page.getByRole("button", { name: /^连接方式/ }).click();
  await press(page, "拨号上网");
  await type(page, "账户名称", "hz 0571; reboot");
  await page.getByLabel("账户密码").fill(`it's "$HOME"`);
  await press(page, "保存");
  await waitForText(page, "设置成功");
  await waitForText(page, "账号登录");
  expect(await kept()).toMatchObject({
    internet: { adsl: "1", accountPPPoE: "hz 0571; reboot", pwPPPoE: `it's "$HOME"` },
  });
});

test("a router's Wi-Fi can be changed through the cloud", async () => {
  const page = await home.loggedInPhone();
  for (const name of ["我的", "设置", "网络设置", "路由器", "无线网络设置"]) await press(page, name);
  await type(page, "WIFI名称", "湖畔的家");
  await page.getByRole("button", { name: /^信号强度/ }).click();
  await press(page, "穿墙模式");
  await press(page, "保存");
  await waitForText(page, "设置成功");
  expect(await kept()).toMatchObject({ wifi: { wifiName: "湖畔的家", signalLevel: "2", wifiPW: "12345678" } });
});
