// @vitest-environment happy-dom
import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { openMonitorPage } from "../../communication/sync/intercom/intercomService";
import { open, press, toasts } from "../../testing/page";
import { DoorStationMonitorPage } from "./DoorStationMonitorPage";

vi.mock("../../communication/sync/intercom/intercomService", () => ({ openMonitorPage: vi.fn() }));

test("the chosen station is watched; a list closed without a choice changes nothing", () => {
  open(DoorStationMonitorPage);
  press("门口机一");
  fireEvent.click(screen.getByRole("option", { name: "围墙机三" }));
  press("围墙机三");
  fireEvent.click(document.querySelector(".dim")!);
  expect(screen.queryByRole("listbox")).toBeNull();
  press("监视");
  const [station, onBroadcastSent] = vi.mocked(openMonitorPage).mock.lastCall!;
  onBroadcastSent();
  expect([station, toasts]).toEqual([20003, ["正在尝试连接室内机，请点击重试"]]);
});
