// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { setToastRenderer } from "#app/base/toast";
import { IP_CONFIG, IP_CONFIG_TEST, IS_PRODUCT } from "#app/communication/rest/AppUrl";
import { IPAlertView } from "./IPAlertView";

const store = vi.hoisted(() => new Map<string, string>());
vi.mock(import("#app/model/Storage"), () => ({
  Storage: { save: (key: string, text: string) => store.set(key, text) } as never,
}));
vi.mock(import("#app/platform/hostSettings"), async () => {
  const { ANY_PORTS: FREE_PORTS, serverSets } = await import("../../../../settings");
  const at = (host: string) => ({ rest: `https://${host}:1`, broker: `ssl://${host}:2`, web: `http://${host}` });
  const servers = { product: at("real"), development: at("dev"), test: at("test") };
  return { hostSettings: { servers: serverSets({ demo: FREE_PORTS, servers }) } };
});

let toast = "";
const okButtonAction = vi.fn();
const labels = ["协议：", "地址：", "端口："];

beforeEach(() => {
  cleanup();
  store.clear();
  okButtonAction.mockClear();
  toast = "";
  setToastRenderer((text) => {
    toast = text;
  });
  const props = { titleOfTextinputList: labels, maxLengthArray: [32, 32, 32], okButtonAction };
  render(<IPAlertView visible isClickBlank {...props} />);
});

function confirm(choice: string | undefined, texts: (string | undefined)[]): void {
  for (const [place, value] of texts.entries()) {
    if (value !== undefined) fireEvent.change(screen.getByLabelText(labels[place]!), { target: { value } });
  }
  if (choice) fireEvent.click(screen.getByLabelText(choice));
  fireEvent.click(screen.getByText("确定"));
}

test.each([
  ["the test servers by default", undefined, [], "https://test:1", "test"],
  ["the development servers, ignoring the address", "开发", ["http", "x", "9"], "https://dev:1", "dev"],
  ["the production servers", "生产", [], "https://real:1", "real"],
  ["a custom REST server", "测试", ["http", "10.0.0.5", "9000"], "http://10.0.0.5:9000", "test"],
  ["the test servers if the address is incomplete", undefined, ["http", "10.0.0.5"], "https://test:1", "test"],
])("the server dialog selects and stores %s", (_, choice, texts, rest, broker) => {
  confirm(choice, texts);
  expect(okButtonAction).toHaveBeenCalledOnce();
  expect(IP_CONFIG).toMatchObject({ IP: rest, mqtt_host_port: [broker, 2, true, "ssl"] });
  expect(IS_PRODUCT.isProduct).toBe(choice === "生产");
  expect(JSON.parse(store.get("ip_config")!)).toEqual(IP_CONFIG);
  expect(store.get("mqtt_config")).toBe(String(choice === "生产"));
  expect(IP_CONFIG_TEST.IP).toBe("https://test:1");
});

test.each([
  ["协议不能为空", [undefined, "10.0.0.5", "9000"]],
  ["协议：最大长度为16个汉字或32个字母", ["议".repeat(17)]],
])("the server dialog shows the error: %s", (message, texts) => {
  confirm("生产", texts);
  expect([toast, okButtonAction.mock.calls, store.size]).toEqual([message, [], 0]);
});
