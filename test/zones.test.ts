import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { press, says, type } from "./steps";
import { testHome } from "./testHome";

const home = testHome();

const someoneIsIn = (people: boolean) => home.control("state", { device: "卫生间人体感应器", function: { people } });
const siren = () => home.isOn("客厅报警器");
const tile = (page: Page, state: string) => page.getByRole("button", { name: `浴室 ${state}` });

test("a new zone guards: the siren sounds, the message tells, and disarming ends it", async () => {
  await someoneIsIn(false);
  const [page, other] = [await home.loggedInPhone(), await home.loggedInPhone()];
  for (const phone of [page, other]) await press(phone, "安防");
  await press(page, "添加");
  await type(page, "请输入名称", "浴室");
  await press(page, "添加 如果触发某个条件时");
  await page.getByRole("button", { name: "人体感应器" }).last().click();
  await press(page, "保存");
  await press(page, "添加 就执行以下结果");
  await press(page, "报警器");
  await press(page, "保存");
  await press(page, "保存");
  await tile(page, "开启").waitFor();
  await tile(other, "开启").waitFor();

  await someoneIsIn(true);
  await expect.poll(siren).toBe(true);
  await tile(page, "开启").click();
  await tile(other, "关闭").waitFor();
  await expect.poll(siren).toBe(false);
  // A tap that comes sooner is meant for what the tile said before.
  await page.waitForTimeout(500);
  await tile(page, "关闭").click();
  await tile(other, "开启").waitFor();

  await press(page, "我家");
  await page.getByRole("button", { name: /消息/ }).first().click();
  await says(page, "卫生间人体感应器：浴室防区报警");
});
