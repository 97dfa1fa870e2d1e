import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { drag } from "./drag";
import { testHome } from "./testHome";
import { press, reopen, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone({ geolocation: { longitude: 121.4, latitude: 31.2 }, permissions: ["geolocation"] });
});

test("dragging along the letters selects another city, whose weather is shown", async () => {
  await press(page, "杭州");
  await drag(page.getByRole("slider", { name: "选择城市" }), [0.5, 0.1], [0.5, 0.5], [0.5, 0.99]);
  await press(page, "珠海");
  await page.locator(".weather").getByText("珠海").waitFor();
  await press(page, "珠海");
  await waitForText(page, "家庭所选位置：珠海");
  await press(page, "上海");
  await press(page, "上海");
  await waitForText(page, "家庭所选位置：上海");
  await page.goBack();
  await expect.poll(() => page.locator(".weather").textContent()).toMatch(/^-?\d+℃上海\D+$/);
});

/** A photo from a camera that was held upright: 12 megapixels in landscape, with a rotation in the metadata. */
async function cameraPhoto(): Promise<Buffer> {
  const text = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement("canvas"), { width: 4000, height: 3000 });
    const pen = canvas.getContext("2d")!;
    pen.fillStyle = "#f00";
    pen.fillRect(0, 0, 2000, 3000);
    return canvas.toDataURL("image/jpeg").replace(/^.*,/, "");
  });
  const jpeg = Buffer.from(text, "base64");
  const turn = Buffer.from("ffe100224578696600004d4d002a00000008000101120003000000010006000000000000", "hex");
  return Buffer.concat([jpeg.subarray(0, 2), turn, jpeg.subarray(4 + jpeg.readUInt16BE(4))]);
}

test("a camera's photo is shown behind the home, upright and in the size of the screen", async () => {
  const choose = async (buffer: Buffer) => {
    const chooser = page.waitForEvent("filechooser");
    await press(page, "自定义");
    await (await chooser).setFiles({ name: "photo.jpg", mimeType: "image/jpeg", buffer });
  };
  await press(page, "湖畔的家");
  await choose(Buffer.from("no photo"));
  await waitForText(page, "文件操作失败，请重试");
  await choose(await cameraPhoto());
  await press(page, "选择");
  await page.getByRole("button", { name: "自定义 1", pressed: true }).waitFor();
  await page.goBack();

  await reopen(page);
  const photo = page.locator(".home.photo > img.fill");
  await photo.waitFor();
  const seen = await photo.evaluate((image: HTMLImageElement) => {
    const { naturalWidth: width, naturalHeight: height } = image;
    const pen = Object.assign(document.createElement("canvas"), { width, height }).getContext("2d")!;
    pen.drawImage(image, 0, 0);
    const redAt = (y: number) => pen.getImageData(width / 2, y, 1, 1).data[0]! > 128;
    return { width, height, top: redAt(10), bottom: redAt(height - 10) };
  });
  expect(seen).toEqual({ width: 390, height: 844, top: true, bottom: false });
});
