// @vitest-environment happy-dom
import { render } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { fakeStorage } from "#app/testing/fakeStorage";
import { isTextShown, press } from "#app/testing/page";
import { NewbieGuideModal } from "./NewbieGuideModal";
import { dismissGuide, readIsGuideDue } from "./newbieGuide";

test.each([
  [undefined, true],
  ['{"appversion":"2.5.0","isAlreadyShow":true}', true],
  ['{"appversion":"2.6.0","isAlreadyShow":false}', true],
  ['{"appversion":"2.6.0","isAlreadyShow":true}', false],
])("with %s in the storage, the guide must be shown: %s", (text, isDue) => {
  if (text) fakeStorage.set("isShowNewbieGuideModal", text);
  const answer = vi.fn();
  readIsGuideDue(answer);
  dismissGuide();
  readIsGuideDue(answer);
  expect(answer.mock.calls).toEqual([[isDue], [false]]);
});

test("the guide has four steps and closes after the last one", () => {
  const dismiss = vi.fn();
  render(<NewbieGuideModal isShow dismissGuideModal={dismiss} />);
  for (const tip of ["侧拉页面移动到了这里", "设备联动页面移动到了这里", "语音功能移动到了这里，还可以任意拖动"]) {
    expect(isTextShown(tip)).toBe(true);
    press("我知道了");
  }
  expect([isTextShown("消息中心可以在这里查看"), dismiss.mock.calls.length]).toEqual([true, 0]);
  press("我知道了");
  expect(dismiss).toHaveBeenCalledOnce();
});
