import { expect, test } from "vitest";
import { newDevices } from "../src/demo/house/newDevices";
import { testHome } from "./testHome";
import { press, type, waitForText } from "./userActions";

const home = testHome();

test("a new user adds the first lamp, and the room and gateway for it, without entering anything twice", async () => {
  const page = await home.phone();
  const phone = "13912345678";
  await type(page, "手机号", phone);
  await press(page, "点击获取");
  await expect.poll(() => home.control("smsCode", { phone })).not.toBeNull();
  await type(page, "验证码", String(await home.control("smsCode", { phone })));
  for (const step of ["登录/注册", "下一步", "跳过"]) await press(page, step);

  /** Opens the form for a device with a printed code, by entering the code. */
  const enterCode = async (codes: Record<string, string | undefined>) => {
    await press(page, "手动添加");
    await page.getByRole("button", { name: `使用${Object.keys(codes).join("、")}添加设备` }).click();
    for (const [name, code] of Object.entries(codes)) await type(page, `${name}：`, code!);
    await press(page, "确定");
  };
  const { dimingLamp, gateway } = newDevices;
  await press(page, "添加设备");
  await enterCode({ A: dimingLamp.aid, P: dimingLamp.password });
  await type(page, "名称：", "吊灯");

  await page.getByRole("button", { name: /^所属房间：/ }).click();
  await press(page, "添加房间");
  await press(page, "保存");
  await page.getByRole("button", { name: /^所属网关：/ }).click();
  await press(page, "添加网关");
  await enterCode({ SN: gateway.sn, DK: gateway.deviceKey });
  await press(page, "添加");
  await page.getByText("网关接通电源").waitFor();
  await press(page, "添加");

  await page.getByRole("button", { name: "所属房间： 客厅1" }).waitFor();
  await press(page, "添加");
  await waitForText(page, "添加设备成功");
  await page.goBack();
  await press(page, "客厅1");
  await press(page, "吊灯 开关");
  await page.getByRole("button", { name: /^吊灯，开/ }).waitFor();
});
