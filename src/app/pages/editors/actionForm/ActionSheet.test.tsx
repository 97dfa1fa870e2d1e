// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { ActionSheet } from "#app/automation/ActionSheet";
import {
  creatObjForDevice,
  creatObjForVirtualDevice,
  type SceneListItem,
  sceneBlockOf,
  withSelection,
  withSwitchAction,
} from "#app/automation/editorItem";
import { deviceTypeObjMap, vdeviceTypeObjMap } from "#app/catalogue/deviceTypes";
import { pressBackKey } from "#app/navigation/backKey";
import { actionForms } from "#app/navigation/screenRegistries";
import { press, toasts } from "#app/testing/page";
import "./screens";

vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: vi.fn() }));

const items: SceneListItem[] = [
  ...[...deviceTypeObjMap].flatMap(([deviceType, infos]) =>
    [...new Set([infos].flat())].map((attachInfo) =>
      creatObjForDevice({ deviceKey: "D", deviceType, alias: "名字", attachInfo }),
    ),
  ),
  ...[...vdeviceTypeObjMap].map(([type, attachInfo]) =>
    creatObjForVirtualDevice({ vdeviceId: 7, masterDeviceKey: "D", type, channel: 2, alias: "名字", attachInfo }),
  ),
].filter((item) => sceneBlockOf(item).showAlert);

const [ok, cancel] = [vi.fn(), vi.fn()];
async function openSheet(item: SceneListItem) {
  ok.mockClear();
  const { unmount } = render(<ActionSheet item={item} okButton={ok} cancelButton={cancel} />);
  await screen.findByRole("dialog", { name: "名字" });
  return unmount;
}

test("the form of every kind returns the action with which it was opened", async () => {
  const forms = items.map((item) => [item, sceneBlockOf(item).actionComponent!] as const);
  // Without remotes and music: their choices come from the cloud and from the phone's storage.
  const built = forms
    .filter(([, form]) => actionForms.has(form) && !/InfraredWifi|BackgroundMusic/.test(form))
    .map(([item]) => item);
  expect(built.length).toBeGreaterThan(20);
  for (const item of built) {
    for (const asked of [withSelection(item), withSwitchAction(withSelection(item), "off")]) {
      const close = await openSheet(asked);
      press("确定");
      expect(ok.mock.lastCall, String(item.deviceType)).toEqual([asked.function]);
      close();
    }
  }
});

const itemWith = (form: string) => items.find((item) => sceneBlockOf(item).actionComponent === form)!;

test("returns the selected action when confirmed, without changing the item", async () => {
  const item = withSelection(itemWith("SceneDimingLight"));
  await openSheet(item);
  fireEvent.keyDown(screen.getByRole("slider"), { key: "PageDown" });
  press("确定");
  expect(ok).toHaveBeenLastCalledWith({ type: 1, switch_ch1: true, diming: 90 });
  press("关");
  expect(screen.getByText("亮度：0%")).toBeDefined();
  press("确定");
  expect(ok).toHaveBeenLastCalledWith({ type: 1, switch_ch1: false, diming: 0 });
  expect(item.function).toMatchObject({ diming: 100 });
  press("取消");
  fireEvent.click(document.querySelector(".dim")!);
  expect([pressBackKey(), cancel.mock.calls.length]).toEqual([true, 3]);
});

test("shows a message and stays open if nothing is selected", async () => {
  await openSheet(itemWith("SceneCommon"));
  press("确定");
  expect([toasts, ok.mock.calls]).toEqual([["请选择一个状态"], []]);
});
