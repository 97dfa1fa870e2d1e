// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { ActionSheet } from "#app/automation/ActionSheet";
import type { SceneListItem } from "#app/automation/editorItem";
import { flags } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import { vAirWifiObj, vHeaterWifiObj, vInfraredWifiCommonObj } from "#app/catalogue/kinds/cloudRemotes";
import { DLActionDeviceConfigPage } from "#app/pages/editors/step/DLActionDeviceConfigPage";
import { answer, asksToSave, isTextShown, open, press, toasts } from "#app/testing/page";
import "./screens";

const cloud = vi.hoisted(() => ({
  checkDeviceButtonInfo: vi.fn(),
  deviceLearnControl: vi.fn(),
  deviceMatchControl: vi.fn(),
}));
vi.mock(import("#app/communication/requests/SocketHttpAddRemote"), () => cloud);

const ok = vi.fn();
beforeEach(() => vi.clearAllMocks());

async function openSheet(attachInfo: object, record: object, action?: Fields) {
  const deviceModel = { id: 8, vdeviceId: 8, masterDeviceKey: "M", alias: "名字", type: 61, attachInfo, ...record };
  const item = { deviceModel, function: action } as unknown as SceneListItem;
  const { unmount } = render(<ActionSheet item={item} okButton={ok} cancelButton={vi.fn()} />);
  await screen.findByRole("dialog", { name: "名字" });
  // On a busy machine, the request of the form that has just appeared may not have been sent yet.
  await act(async () => {});
  return unmount;
}
const rows = () => [...document.querySelectorAll(".row")].map(({ textContent }) => textContent);
const marked = () => rows().indexOf(document.querySelector(".row[aria-pressed=true]")?.textContent ?? "");
/** Confirms the sheet. Returns the action or the error message. */
function result() {
  ok.mockClear();
  press("确定");
  return ok.mock.lastCall?.[0] ?? toasts.at(-1);
}

const FAN = { acPower: 0, acMode: 3, acWindSpeed: 1, acWindDir: 1 };
const OFF = { acPower: 1, acMode: 0, acTemp: 4, acWindSpeed: 1, acWindDir: 0 };

test("an air conditioner with a code set can have any state, and keeps stored values that aren't offered", async () => {
  const close = await openSheet(vAirWifiObj, { controlType: "1" });
  const first = { acPower: 0, acMode: 0, acTemp: 0, acWindSpeed: 1, acWindDir: 0 };
  expect(result()).toEqual({ id: 8, idType: 2, keyCode: 1, acStatus: first, changeWindDir: 0 });
  close();
  await openSheet(vAirWifiObj, { controlType: 1 }, { acStatus: { ...OFF, acMode: 2, acWindSpeed: 0 } });
  fireEvent.keyDown(screen.getByRole("spinbutton", { name: "设置温度" }), { key: "ArrowUp" });
  fireEvent.keyDown(screen.getByRole("spinbutton", { name: "开关" }), { key: "ArrowDown" });
  expect(result()).toMatchObject({ acStatus: { acPower: 0, acMode: 2, acTemp: 5, acWindSpeed: 0, acWindDir: 0 } });
});

test("an air conditioner with learned buttons offers only the learned states", async () => {
  const states = [OFF, FAN, OFF].map((status, keyCode) => ({ keyCode, state: 1, acStatus: JSON.stringify(status) }));
  await openSheet(vAirWifiObj, { controlType: 2 }, { keyCode: 0, acStatus: OFF });
  expect(result()).toBe("请选择一个状态");
  answer(cloud.checkDeviceButtonInfo, [...states, { keyCode: 5, state: 1 }, { keyCode: 6, acStatus: "{" }]);
  expect(cloud.checkDeviceButtonInfo.mock.lastCall![0]).toEqual({ deviceKey: "M", id: 8, idType: 2 });
  expect(rows()).toEqual(["关", "开  送风固定风弱风", "关"]);
  expect(result()).toMatchObject({ keyCode: 2, acStatus: OFF });
  press(/送风/);
  expect(result()).toEqual({ id: 8, idType: 2, keyCode: 1, acStatus: FAN, changeWindDir: 0 });
});

test("a water heater offers no action if its learned states can't be loaded", async () => {
  const close = await openSheet(vHeaterWifiObj, { controlType: 2 }, { keyCode: 0 });
  answer(cloud.checkDeviceButtonInfo, "网络请求失败");
  expect(isTextShown("未学习按键")).toBe(true);
  expect(result()).toBe("请选择一个状态");
  close();
  await openSheet(vHeaterWifiObj, { controlType: 2 });
  answer(cloud.checkDeviceButtonInfo, [{ keyCode: 0, state: 1, acStatus: '{"acPower":0,"acTemp":45}' }]);
  press(/45℃/);
  expect(result()).toMatchObject({ keyCode: 0, acStatus: { acPower: 0, acTemp: 45 } });
});

test("a learned state that was selected before isn't an unsaved change in a linkage's editor", async () => {
  flags.__login__ = true;
  const deviceModel = { id: 8, vdeviceId: 8, masterDeviceKey: "M", type: 61, attachInfo: vAirWifiObj, controlType: 2 };
  open(DLActionDeviceConfigPage, { device: { deviceModel, function: { keyCode: 1, acStatus: FAN } } });
  await screen.findByText("设置");
  await act(async () => {});
  answer(
    cloud.checkDeviceButtonInfo,
    [OFF, FAN].map((status, keyCode) => ({ keyCode, state: 1, acStatus: JSON.stringify(status) })),
  );
  expect([marked(), asksToSave()]).toEqual([1, false]);
  press("关");
  expect(asksToSave()).toBe(true);
});

test("an air conditioner without codes offers no action", async () => {
  await openSheet(vAirWifiObj, { controlType: 0 }, { acStatus: OFF });
  expect([isTextShown("未学习按键"), result()]).toEqual([true, "未学习按键"]);
});

test.each<[layout: string | undefined, action: Fields, texts: string[], row: number, keyCode: number | undefined]>([
  ['{"learnType":"AIR"}', { keyCode: 1 }, ["开", "关"], 1, 1],
  ['{"learnType":"AIR"}', { keyCode: 7 }, ["开", "关"], -1, undefined],
  ['{"learnType":"TV"}', { keyCode: 1 }, ["开/关"], 0, 0],
  [undefined, {}, ["开/关"], 0, 0],
])(
  "a custom remote with the layout %s selects the row of the action %j",
  async (layout, action, texts, row, keyCode) => {
    await openSheet(vInfraredWifiCommonObj, { type: 65, controlType: 2, layout }, action);
    expect([rows(), marked()]).toEqual([texts, row]);
    const asked = keyCode === undefined ? "请选择一个状态" : { type: 65, id: 8, idType: 2, controlType: 2, keyCode };
    expect(result()).toEqual(asked);
  },
);
