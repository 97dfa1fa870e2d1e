// @vitest-environment happy-dom
import { act, cleanup, render } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { emit } from "#app/base/events";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { AppData } from "#app/model/AppData";
import { ScreenStack } from "#app/navigation/stack";
import { ReplaceResultView } from "./ReplaceResultView";

vi.mock(import("#app/communication/sync/InitDataAfterConnect"), () => ({ InitDataAfterConnect: vi.fn() }));
afterEach(cleanup);

const SUCCESS = "吊灯替换成功";
const FAILURE = "吊灯替换失败，点击确定进入替换历史页面";

test.each([
  { cmd: "replaceDevice", deviceKey: "ours", resultCode: 0, type: 0, loads: 1, says: SUCCESS },
  { cmd: "replaceDevice", deviceKey: "ours", resultCode: 0, type: 1, loads: 1 },
  { cmd: "replaceDevice", deviceKey: "ours", resultCode: 1, loads: 0, says: FAILURE },
  { cmd: "replaceDevice", deviceKey: "theirs", resultCode: 0, type: 0, loads: 1 },
  { cmd: "replaceDevice", deviceKey: "unknown", resultCode: 0, type: 0, loads: 0 },
  { cmd: "replaceGateway", deviceKey: "ours", resultCode: 0, type: 0, loads: 0 },
])(
  "$cmd of the device '$deviceKey' with result $resultCode and type $type shows: $says",
  ({ cmd, deviceKey, resultCode, type, loads, says }) => {
    vi.mocked(InitDataAfterConnect).mockClear();
    for (const key of ["ours", "theirs"]) AppData.deviceMap.set(key, { deviceKey: key, alias: "吊灯" });
    AppData.replaceList.add("ours");
    const stack = new ScreenStack(() => undefined);
    render(<ReplaceResultView navigator={stack} />);
    const notice = () => act(() => emit("deviceGatewayReplace", { cmd, deviceKey, data: { resultCode, type } }));
    const confirm = () => act(() => [...document.querySelectorAll<HTMLElement>(".box footer button")].at(-1)!.click());

    notice();
    expect(InitDataAfterConnect).toHaveBeenCalledTimes(loads);
    expect(document.querySelector(".box p")?.textContent).toBe(says);
    if (says !== FAILURE) return;
    confirm();
    notice();
    confirm();
    expect(stack.routes().map(({ component }) => component)).toEqual(["DeviceReplaceList"]);
    expect(document.querySelector(".box")).toBeNull();
  },
);
