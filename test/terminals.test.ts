import type { Page, Route } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { dragTo } from "./drag";
import { testHome } from "./testHome";
import { createLampLinkage, press, type, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
  await press(page, "我的");
  await page.getByText("设备管理").click();
});

const TERMINAL = "客厅七寸触控屏";
const screens = async (): Promise<Fields[]> =>
  ((await home.control("state", { device: TERMINAL })) as Fields)["configuration"].screen_list;
const keyOn = async (screen: number, name: string) =>
  (await screens())[screen]!["button_list"].find((key: Fields) => key["button_name"] === name).button_id;
const key = (name: string) => page.locator(".terminal").getByRole("button", { name, exact: true });
const plus = (section: string) =>
  page.locator(".terminal section", { has: page.getByRole("heading", { name: section }) }).locator(".plus");

async function addScene(name: string, state: "开" | "关"): Promise<void> {
  await plus("情景模式").click();
  await page.getByRole("button", { name: /^情景模式/ }).click();
  await type(page, "请输入名称", name);
  await page.getByRole("button", { name: /^添加 / }).click();
  await press(page, "氛围灯");
  await press(page, "保存");
  await page.getByRole("group", { name: "氛围灯" }).getByRole("button", { name: state }).click();
  await press(page, "保存");
  await key(name).waitFor();
}

test("a screen isn't added twice if the reply was lost", async () => {
  await page.getByRole("button", { name: "七寸触控屏", exact: true }).click();
  await press(page, "点击添加屏幕");
  await type(page, "请输入名称", "影音");
  const loseReply = async (route: Route) => {
    const isSave = decodeURIComponent(route.request().headers()["x-order"] ?? "").includes("lcd7/configuration");
    if (!isSave) return route.continue();
    await route.fetch();
    await route.abort();
  };
  await page.route("**/host/http", loseReply);
  await press(page, "保存");
  await waitForText(page, "网络请求失败");
  await page.unroute("**/host/http", loseReply);
  await type(page, "请输入名称", "影院");
  await press(page, "保存");
  await key("影院").waitFor();
  expect(await screens()).toMatchObject([{ screen_name: "影院" }]);
});

test("keys can be added to a terminal's screen, sorted, and pressed", async () => {
  await addScene("开场", "关");
  await addScene("散场", "开");

  await plus("设备").click();
  await type(page, "请输入名称", "落地灯");
  await page.getByRole("button", { name: /^选择设备/ }).click();
  await press(page, "落地灯");
  await press(page, "完成");
  await press(page, "保存");
  await key("落地灯").waitFor();

  await key("散场").click({ delay: 700 });
  const tile = (name: string) => page.locator(".dragged", { has: page.getByText(name, { exact: true }) });
  await dragTo(tile("散场"), tile("开场"));
  await press(page, "保存");
  await waitForText(page, "更多");
  await expect.poll(() => page.locator(".keytiles .one").allTextContents()).toEqual(["散场", "开场", "落地灯"]);

  await home.control("press", { device: TERMINAL, screen: 1, key: await keyOn(0, "散场") });
  await expect.poll(() => home.isOn("客厅氛围灯")).toBe(true);
  await home.control("press", { device: TERMINAL, screen: 1, key: await keyOn(0, "开场") });
  await expect.poll(() => home.isOn("客厅氛围灯")).toBe(false);
  const before = await home.isOn("客厅落地灯");
  await home.control("press", { device: TERMINAL, screen: 1, key: await keyOn(0, "落地灯") });
  await expect.poll(() => home.isOn("客厅落地灯")).toBe(!before);
});

test("pressing a terminal's key that reports to the cloud triggers a linkage", async () => {
  await plus("情景模式").click();
  await page.getByRole("button", { name: /^上报平台/ }).click();
  await type(page, "请输入名称", "晚安");
  await press(page, "保存");
  await key("晚安").waitFor();
  await page.goBack();
  await page.goBack();
  await createLampLinkage(page, "触控晚安", "七寸触控屏", key("晚安"));
  await home.control("press", { device: TERMINAL, screen: 1, key: await keyOn(0, "晚安") });
  await expect.poll(() => home.isOn("客厅氛围灯")).toBe(true);
});
