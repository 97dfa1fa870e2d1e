import { expect, test } from "vitest";
import { boxed } from "../src/demo/house/boxed";
import { filmArguments, filmOf } from "./film";
import { press, says } from "./steps";
import { testHome } from "./testHome";

const { aid, password } = boxed.dimmer;
const home = testHome({}, undefined, filmArguments(await filmOf(`A${aid}P${password}`)));

test("the code on a dimmer's box, held before the camera, opens the form that adds it", async () => {
  const page = await home.loggedInPhone();
  await press(page, "添加");
  await page.getByRole("menuitem", { name: "添加设备" }).click();
  await press(page, "扫一扫");
  await says(page, "即将推出");
  expect(await page.locator(".finder").count()).toBe(0);
  // The form has taken the scanner's place.
  await page.goBack();
  await says(page, "手动添加");
});
