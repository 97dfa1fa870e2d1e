// @vitest-environment happy-dom
import { render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import type { DeviceRecord } from "#app/base/records";
import { addAttachInfo } from "#app/catalogue/DataConvertCenter";
import { settingsViews } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import "#app/testing/page";
import { SocketConfigView } from "./SocketConfigView";

settingsViews.add({
  ChooseDeviceClass: async () => () => <p>分项</p>,
  VirtualConfigView: async () => () => <p>遥控器</p>,
});

test.each([
  ["32042010301", ["重新配网", "分项"]],
  ["32042010302", ["重新配网", "分项", "遥控器"]],
  ["32042010304", ["分项", "遥控器"]],
])("shows the settings of the socket %s", async (sn, rows) => {
  const deviceData: DeviceRecord = { deviceKey: "D", sn };
  addAttachInfo(deviceData);
  const nothing = () => {};
  const navigator = new ScreenStack(() => undefined);
  const callbacks = { onFocusAction: nothing, functionCallBack: nothing, controlRightBtnHidden: nothing };
  render(<SocketConfigView {...{ deviceData, navigator, ...callbacks }} />);
  // Each view appears when its code is loaded.
  for (const row of rows) await screen.findByText(row);
  const shown = screen.getAllByText(/重新配网|分项|遥控器/).map(({ textContent }) => textContent);
  expect(shown).toEqual(rows);
});
