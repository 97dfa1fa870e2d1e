// @vitest-environment happy-dom
import { act, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { EZVIZ_MARK } from "#app/base/cameraModels";
import { flags } from "#app/base/flags";
import { pages } from "#app/navigation/screenRegistries";
import type { DeviceKindsInputs } from "#app/pages/adding/form/openAdding";
import { askForCamera, captureVideoBehind } from "#app/platform/camera";
import { pickPhoto } from "#app/platform/photos";
import { readQrCode } from "#app/platform/qrCode";
import { vibrate } from "#app/platform/vibrate";
import { advanceTimers, isTextShown, nextPaint, open, press, toasts, type } from "#app/testing/page";
import { ManualInput } from "./ManualInput";
import { Scan } from "./Scan";
import { ScanandInputPage } from "./ScanandInputPage";

vi.mock(import("#app/platform/camera"), () => ({
  askForCamera: vi.fn(),
  showCamera: () => () => {},
  captureVideoBehind: vi.fn(),
}));
vi.mock(import("#app/platform/photos"));
vi.mock(import("#app/platform/qrCode"));
vi.mock(import("#app/platform/vibrate"));

const params = { sn: "old", gatewayDeviceKey: "g", isReplace: true, roomId: 7, roomName: "书房" };
const GATEWAY = "32031010003".padEnd(24, "0");
const SOS = "32014010009".padEnd(24, "0");

/** Fake for the list of kinds without a code. */
const Kinds = vi.fn(({ guideMeterBlock }: DeviceKindsInputs) => (
  <button type="button" onClick={guideMeterBlock}>
    电表
  </button>
));
pages.add({ DevicesofScanDevice: async () => Kinds as never });

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
  vi.mocked(captureVideoBehind).mockReturnValue({} as ImageData);
});

/** Makes the code reader return this text for the last image. */
const read = (text?: string) => act(() => vi.mocked(readQrCode).mock.lastCall![1](text));

/** Shows these codes to the camera, one after the other. */
function see(...texts: string[]): void {
  for (const text of texts) {
    read(text);
    advanceTimers(1000);
  }
}

test.each([
  ["a gateway's code with a line break", `SN:${GATEWAY}DK:ab12\n`, "AddGatewayandIndoor"],
  ["the code of a device behind a gateway", "A60P12", "AddPLC"],
  ["an EZVIZ camera's code", `www.${EZVIZ_MARK}com\rC1\rABCDEF\rC6`, "AddEzvizCamera"],
])("replaces the scanner by the right form for %s", (_, text, component) => {
  const { stack, top } = open(Scan, params);
  see("something else", text);
  expect(top()).toMatchObject({ component, params: { ...params, scanResult: text } });
  expect(stack.routes()).toHaveLength(2);
});

test("a wireless device's code opens the device list for its type, and the device can't replace another one", () => {
  const { top } = open(Scan, params);
  see(`SN:${SOS}DK:ab12`);
  const scanResult = { sn: SOS, deviceKey: "ab12", type: "infraredTransponderWifi" };
  expect(top()).toMatchObject({ component: "DevicesofScanDevice" });
  expect(top().params).toEqual({ deviceType: "infraredTransponderWifi", scanResult });
});

test("handles a code once, however long the camera sees it", () => {
  const { top } = open(Scan, params);
  see("unknown", "unknown", "unknown");
  expect(vibrate).toHaveBeenCalledTimes(1);
  see("{SN:AB,DT:TP1}");
  press("确定");
  see("{SN:AB,DT:TP1}");
  expect(isTextShown("您扫描的是乐橙摄像头，点击确认前往乐橙客户端添加。")).toBe(false);
  expect([top().name, toasts]).toEqual(["page", ["请在手机上打开乐橙客户端添加"]]);
});

test("reads a code in a photo, but ignores it if the page has closed", () => {
  flags.__login__ = true;
  const photo = { getContext: () => ({ getImageData: () => ({}) }) } as unknown as HTMLCanvasElement;
  const { top, unmount } = open(Scan, params);
  press("相册");
  const picked = vi.mocked(pickPhoto).mock.lastCall![0];
  picked(photo);
  read();
  picked(photo);
  read("unknown");
  expect(toasts).toEqual(["图片中没有找到二维码", "未知设备"]);
  picked(photo);
  unmount();
  read("A60P12");
  expect(top().name).toBe("page");
});

test.each([
  ["SN、DK", GATEWAY.slice(1), "ab12", "SN长度不正确"],
  ["SN、DK", `${GATEWAY}1`, "ab12", "SN：最大长度为24位数"],
  ["SN、DK", `${GATEWAY.slice(1)}x`, "ab12", "SN只包含数字"],
  ["SN、DK", GATEWAY, "ab-12", "DK只包含数字和字母"],
  ["SN、DK", "9".repeat(24), "ab12", "未知设备"],
  ["SN、DK", GATEWAY, "ab12", "AddGatewayandIndoor"],
  ["SN、DK", SOS, "ab12", "DevicesofScanDevice"],
  ["A、P", "60x", "12", "A只包含数字"],
  ["A、P", "60", "1.2", "P只包含数字"],
  ["A、P", "60", "12", "AddPLC"],
])("entering the code %s with %s and %s leads to: %s", (sort, first, second, end) => {
  const { stack, top } = open(ManualInput, params);
  press(new RegExp(sort));
  const [one, two] = sort.split("、");
  type(`${one}：`, first);
  type(`${two}：`, second);
  press("确定");
  expect([...toasts, top().component].at(0)).toBe(end);
  expect(stack.routes()).toHaveLength(2);
  // After an error, the code can be corrected.
  if (toasts.length > 0) expect(screen.getByLabelText<HTMLInputElement>(`${one}：`).value).toBe(first);
});

test("adding a device by type ignores the selected room and replacement; for a meter the user must enter its A/P code", async () => {
  vi.useRealTimers();
  open(ManualInput, params);
  press("按类型添加设备");
  await nextPaint();
  const nothing = { sn: "", gatewayDeviceKey: "", isReplace: false, roomId: "", roomName: "" };
  expect(Kinds.mock.lastCall![0]).toMatchObject(nothing);
  press("电表");
  expect(isTextShown("注：请在设备二维码中查找设备A、P")).toBe(true);
});

test("opens the scanner if the camera is allowed, otherwise explains how to allow it", async () => {
  vi.useRealTimers();
  const { top } = open(ScanandInputPage, params);
  vi.mocked(askForCamera).mockResolvedValueOnce(false).mockResolvedValue(true);
  press("扫一扫");
  await nextPaint();
  press("去设置");
  press("确定");
  expect(top().name).toBe("page");
  press("扫一扫");
  press("扫一扫");
  await nextPaint();
  expect(top()).toMatchObject({ component: "Scan", params });
});
