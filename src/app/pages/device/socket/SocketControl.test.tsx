// @vitest-environment happy-dom

import { act, fireEvent, render, screen, within } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { DeviceRecord, Fields } from "#app/base/records";
import { addAttachInfo } from "#app/catalogue/DataConvertCenter";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { getPowerData } from "#app/communication/requests/FetchByAccount";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import { endSession } from "#app/model/session";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { answer, press, toasts } from "#app/testing/page";
import { SocketControl } from "./SocketControl";

vi.mock(import("#app/communication/command/Mqtt"));
vi.mock(import("#app/communication/requests/FetchByAccount"));
// In the test environment, the chart library renders nothing that a test can check.
vi.mock(import("#app/widgets/charts/CurveChart"), () => ({
  CurveChart: ({ labels, values }: { labels: readonly string[]; values: readonly unknown[] }) => (
    <p data-testid="curve">{labels.map((label, index) => `${label} ${values[index]}`).join()}</p>
  ),
}));
beforeEach(() => {
  vi.resetAllMocks();
  endSession();
  vi.setSystemTime(new Date(2024, 4, 18, 20, 31));
});

type Kind = "WiFi10A" | "WiFi16A" | "Ble10A" | "Ble16A";
const CODES: Record<Kind, string> = {
  WiFi10A: "32042010301",
  WiFi16A: "32042010302",
  Ble10A: "32042010303",
  Ble16A: "32042010304",
};

/** Returns the view with a new copy of the record, as in the bottom sheet, which copies it for every render. */
function socket(kind: Kind, state: Fields = {}) {
  const data: DeviceRecord = {
    deviceKey: "D",
    gatewayDeviceKey: "G",
    sn: CODES[kind],
    stateInfo: JSON.stringify({ function: state }),
  };
  addAttachInfo(data);
  return <SocketControl {...({ data } as unknown as ControlViewProps<DeviceRecord>)} />;
}
const figures = () => Array.from(document.querySelectorAll(".figures b"), ({ textContent }) => textContent).join(" ");
const toggle = () => screen.queryByRole("switch", { name: "设备开关" });
const isOn = () => toggle()?.getAttribute("aria-checked");
const sent = () => vi.mocked(publishWithResult).mock.calls.map(([gateway, key, cmd, fn]) => [gateway, key, cmd, fn]);

const READING = { voltage: "220.512", power: "0.152", electricity: "36.8" };
const MINUTES = { minuteFreezeData: [{ voltage: "1", power: "1", electricity: "1" }, READING] };

test.each<[Kind, state: Fields, figures: string]>([
  ["WiFi10A", {}, "0.0 0.0000 0.00"],
  ["WiFi10A", { ...READING, switch_ch1: true }, "220.512 0.1520 36.80"],
  ["WiFi10A", { ...READING, switch_ch1: false }, "220.512 0.0000 36.80"],
  ["WiFi16A", READING, "220.512 0.1520 36.80"],
  ["Ble10A", { switch_ch1: true }, "- - -"],
  ["Ble10A", { ...MINUTES, switch_ch1: true }, "220.512 0.1520 36.80"],
  ["Ble16A", { minuteFreezeData: [] }, "- - -"],
  ["Ble16A", { ...MINUTES, switch_ch1: false }, "220.512 0.0000 36.80"],
])("socket %s with state %j shows %s", (kind, state, text) => {
  render(socket(kind, state));
  expect(figures()).toBe(text);
  expect(toggle() !== null).toBe(kind.endsWith("10A"));
  expect(sent()).toEqual(kind.startsWith("WiFi") ? [["G", "D", "read", { action: "real_time_data" }]] : []);
});

test("the readings follow the device's reports", () => {
  const { rerender } = render(socket("WiFi16A", { ...READING, switch_ch1: false }));
  rerender(socket("WiFi16A", { ...READING, switch_ch1: true }));
  expect(figures()).toBe("220.512 0.1520 36.80");
  expect(publishWithResult).toHaveBeenCalledOnce();
});

test("the switch changes immediately, is reset without a toast if the command fails, and follows each report", () => {
  const on = { ...READING, switch_ch1: true };
  const { rerender } = render(socket("Ble10A", on));
  fireEvent.click(toggle()!);
  expect([isOn(), screen.queryAllByRole("status").length]).toEqual(["false", 1]);
  answer(publishWithResult, "超时，请重试");
  expect([isOn(), screen.queryAllByRole("status").length, toasts]).toEqual(["true", 0, []]);

  fireEvent.click(toggle()!);
  rerender(socket("Ble10A", on));
  expect(isOn()).toBe("true");
  rerender(socket("Ble10A", { ...on, switch_ch1: false }));
  answer(publishWithResult);
  expect(isOn()).toBe("false");
  expect(sent()).toEqual(Array(2).fill(["G", "D", "write", { switch_ch1: false }]));
});

const requests = () => vi.mocked(getPowerData).mock.calls.map(([body]) => body);
/** Replies to a request for a curve. The first one is 0. */
function replyTo(request: number, reply: ReplyOf<typeof getPowerData> | string) {
  const [, ok, fail] = vi.mocked(getPowerData).mock.calls[request]!;
  act(() => (typeof reply === "string" ? fail(reply) : ok(reply)));
}
const point = (date: string, electricity: number | string | null) => ({ electricityList: [{ date, electricity }] });
const curve = () => {
  const panel = screen.getByRole("tabpanel");
  return within(panel).queryByTestId("curve")?.textContent;
};

test("all three curves are requested immediately, and one that can't be loaded stays empty", () => {
  const { unmount } = render(socket("WiFi10A"));
  const body = (flag: number, startTime: string, endTime: string) => ({ deviceKey: "D", flag, startTime, endTime });
  expect(requests()).toEqual([
    body(2, "2024-05-17 20:00:00", "2024-05-18 20:00:00"),
    body(3, "2024-04-18 00:00:00", "2024-05-18 00:00:00"),
    body(4, "2023-05-01 00:00:00", "2024-05-01 00:00:00"),
  ]);
  replyTo(1, point("2024-05-18", "1.5"));
  replyTo(0, "网络请求失败");
  expect([curve(), screen.queryByText("用电量"), toasts]).toEqual([undefined, null, ["网络请求失败"]]);
  fireEvent.click(screen.getByRole("tab", { name: "日" }));
  expect(curve()).toBe("2024-05-18 1.5");
  screen.getByText("注：曲线各个点代表每天用电量（kW·h）");
  unmount();
  replyTo(2, "网络请求失败");
  expect(toasts).toHaveLength(1);
});

test("another range is loaded after it was confirmed, if it is valid, and only the last one requested is shown", () => {
  render(socket("WiFi10A"));
  replyTo(0, { electricityList: [] });
  expect(curve()).toBe("");
  const turn = (wheel: string, key: string) => {
    press(/^开始时间/);
    const sheet = screen.getByRole("dialog");
    fireEvent.keyDown(within(sheet).getByRole("spinbutton", { name: wheel }), { key });
    fireEvent.click(within(sheet).getByRole("button", { name: "确定" }));
  };
  turn("时", "ArrowDown");
  press("确定");
  screen.getByText("2024-05-17 19:00");
  expect([toasts, requests().length]).toEqual([["开始与结束时间间隔不得超过24小时"], 3]);
  turn("时", "ArrowUp");
  press("确定");
  turn("日", "ArrowUp");
  press("确定");
  expect(requests().slice(3)).toMatchObject([
    { flag: 2, startTime: "2024-05-17 20:00:00" },
    { flag: 2, startTime: "2024-05-18 20:00:00" },
  ]);
  replyTo(4, point("20:00", "0.4"));
  replyTo(3, point("19:00", "0.3"));
  expect(curve()).toBe("20:00 0.4");
});
