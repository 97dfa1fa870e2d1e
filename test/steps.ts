import type { Page } from "playwright-core";

/** What a user does and sees on a page, by the words that are there. */
export const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
export const press = (page: Page, name: string): Promise<void> => button(page, name).click();
export const type = (page: Page, name: string, text: string): Promise<void> =>
  page.getByRole("textbox", { name, exact: true }).fill(text);
export const says = (page: Page, text: string): Promise<void> => page.getByText(text, { exact: true }).waitFor();

export async function logOut(page: Page): Promise<void> {
  await press(page, "我的");
  await press(page, "设置");
  await press(page, "退出登录");
}
