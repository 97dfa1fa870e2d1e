import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { testHome } from "./testHome";
import { button, fillInZone, press, type, waitForText } from "./userActions";

const home = testHome();

const someoneIsIn = (people: boolean) => home.control("state", { device: "卫生间人体感应器", function: { people } });
const siren = () => home.isOn("客厅报警器");
const tile = (page: Page, state: string, zone = "浴室") =>
  page.getByRole("button", { name: `${zone} ${state}`, exact: true });

test("a new zone sounds the siren and adds a message, and disarming the zone ends the alarm", async () => {
  await someoneIsIn(false);
  const [page, other] = [await home.loggedInPhone(), await home.loggedInPhone()];
  await press(other, "安防");
  await fillInZone(page, "浴室");
  await press(page, "保存");
  await tile(page, "开启").waitFor();
  await tile(other, "开启").waitFor();

  await someoneIsIn(true);
  await expect.poll(siren).toBe(true);
  await tile(page, "开启").click();
  await tile(other, "关闭").waitFor();
  await expect.poll(siren).toBe(false);
  // An earlier tap would refer to the state before the change.
  await page.waitForTimeout(500);
  await tile(page, "关闭").click();
  await tile(other, "开启").waitFor();

  await press(page, "我家");
  await page.getByRole("button", { name: /消息/ }).first().click();
  await page.locator(".alarm", { hasText: "卫生间人体感应器：浴室防区报警" }).waitFor();
});

test("a zone is added only once if the reply was lost, and has the last name that was typed", async () => {
  const page = await home.loggedInPhone();
  await fillInZone(page, "门厅");
  await home.control("rest", { request: "ADD_DEFENCE", lost: true, times: 1 });
  await press(page, "保存");
  await waitForText(page, "网络请求失败");
  await type(page, "请输入名称", "后门");
  await press(page, "保存");
  await tile(page, "开启", "后门").waitFor();
  const zones = (await home.control("zones")) as Fields[];
  expect(zones.map(({ alias }) => alias).filter((name) => ["门厅", "后门"].includes(name))).toEqual(["后门"]);
});

test("a zone with an offline or deleted sensor shows that on its tile and after arming", async () => {
  await home.control("house");
  const page = await home.loggedInPhone();
  await press(page, "安防");
  await press(page, "布防");
  await waitForText(page, "一键布防成功");
  const { gatewayDeviceKey } = (await home.control("state", { device: "客厅人体感应器" })) as Fields;
  await home.control("offline", { device: "客厅人体感应器" });
  await tile(page, "开启|离线", "客厅").waitFor();

  await press(page, "我家");
  await press(page, "卫生间");
  await page.getByRole("button", { name: /^人体感应器，/ }).click({ delay: 600 });
  await page.getByRole("button", { name: /^名称：/ }).click();
  await press(page, "删除");
  await press(page, "确定");
  await waitForText(page, "删除成功");
  await page.reload();
  await press(page, "安防");
  // A gateway's report doesn't contain the state of its devices.
  await home.control("offline", { device: gatewayDeviceKey, offline: false });
  for (const zone of ["客厅", "卫生间"]) await tile(page, "开启|离线", zone).waitFor();
  await press(page, "布防");
  expect(await page.getByRole("alertdialog").locator("p").textContent()).toBe(
    [
      "当前已是全部布防",
      "防区 '客厅' 人体感应器不在线，请检查电源和网络是否已连接",
      "防区 '卫生间' 请添加触发条件",
    ].join("\n\n"),
  );
  await press(page, "确定");

  await press(page, "撤防");
  await tile(page, "关闭|离线", "卫生间").waitFor();
  // An earlier tap would refer to the state before the change.
  await page.waitForTimeout(500);
  await tile(page, "关闭|离线", "卫生间").click();
  await waitForText(page, "请添加触发条件");
  await tile(page, "关闭|离线", "客厅").click();
  await waitForText(page, "开启成功 防区 '客厅' 人体感应器不在线，请检查电源和网络是否已连接");
  const zones = (await home.control("zones")) as Fields[];
  expect(zones.map(({ alias, state }) => `${alias} ${state}`)).toEqual([
    "客厅 enable",
    "卫生间 disable",
    "厨房 enable",
  ]);
});

test("an open alarm doesn't push the button that disarms all zones under the speech ball", async () => {
  const page = await home.loggedInPhone({ viewport: { width: 320, height: 568 } });
  await press(page, "安防");
  await home.control("state", { device: "厨房烟雾报警器", function: { trig: true } });
  await page.getByRole("alert").getByText("烟雾告警").waitFor();
  const [ball, disarm] = [await button(page, "语音控制").boundingBox(), await button(page, "撤防").boundingBox()];
  expect(disarm!.y).toBeGreaterThan(ball!.y + ball!.height);
});
