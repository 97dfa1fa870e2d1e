// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { feedback, feedbackList } from "#app/communication/requests/FetchByAccount";
import { AppData } from "#app/model/AppData";
import { cutPhoto, pickPhoto } from "#app/platform/photos";
import { answer, open, press, toasts, type } from "#app/testing/page";
import { Feedback } from "./Feedback";

vi.mock(import("#app/communication/requests/FetchByAccount"));
vi.mock(import("#app/platform/photos"));

const category = {
  1: [
    { id: 4, name: "功能" },
    { id: 5, name: "其他" },
  ],
};

function addPhoto(text: string): void {
  vi.mocked(cutPhoto).mockReturnValueOnce(text);
  press("选择方式");
  press("拍照");
  act(() => vi.mocked(pickPhoto).mock.lastCall![0]({ width: 4, height: 3 } as HTMLCanvasElement));
}

test("sends feedback with its photos, and keeps the input after an error", () => {
  AppData.userId = 7;
  const { top } = open(Feedback);
  press("提交");
  answer(feedbackList, { category });
  press("提交");
  expect([toasts, vi.mocked(feedback).mock.calls]).toEqual([["说点什么吧"], []]);
  type("想跟我们说些什么呢？", " ");
  for (const photo of ["a", "b", "c"]) addPhoto(photo);
  expect(screen.queryByRole("button", { name: "选择方式" })).toBeNull();
  fireEvent.click(screen.getAllByRole("button", { name: "删除" })[1]!);
  press("确定");
  press("提交");
  answer(feedback, "网络请求失败");
  press("提交");
  const body = { categoryId: 4, textContent: " ", userId: 7, imageContent: ["a", "c"] };
  expect(vi.mocked(feedback).mock.lastCall![0]).toEqual(body);
  answer(feedback);
  expect([toasts.slice(1), top().name]).toEqual([["网络请求失败", "反馈成功"], "below"]);
});
