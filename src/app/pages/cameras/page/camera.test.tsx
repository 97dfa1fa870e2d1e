// @vitest-environment happy-dom
import { screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { closeImageEncry } from "#app/communication/cameras/EzvizModule";
import { getCameraInfo } from "#app/communication/requests/CameraRequests";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { hostSettings } from "#app/platform/hostSettings";
import { answer, nextPaint, open, press, toasts } from "#app/testing/page";
import { EzvizLivePage } from "./EzvizLivePage";
import { LechangeLivePage } from "./LechangeLivePage";

vi.mock(import("#app/communication/requests/CameraRequests"));
vi.mock(import("#app/communication/cameras/EzvizModule"));
vi.mock(import("#app/platform/media/sound"));

const camera = (deviceKey: string, configuration: Fields = {}) => ({
  cameraData: { deviceKey, sn: deviceKey, alias: "客厅", stateInfo: JSON.stringify({ configuration }) },
});
const LECHANGE = "KRVLeChange12";
const EZVIZ = "EscrowEzvizC5";
beforeEach(() => vi.resetAllMocks());

const channels = [{ channelPicUrl: "https://pictures/1.jpg" }, { channelPicUrl: "https://pictures/2.jpg" }];
test.each<[string, Fields | string, string[]]>([
  ["its last snapshot", { deviceModel: "TP7", channels }, ["https://pictures/1.jpg"]],
  ["no snapshot of a TF1", { deviceModel: "TF1", channels }, []],
  ["no snapshot without channels", { deviceModel: "TP7" }, []],
  ["no snapshot without a URL", { deviceModel: "TP7", channels: [{ channelPicUrl: "" }] }, []],
  ["no snapshot if the cloud can't be reached", "网络请求失败", []],
])("a LeChange camera shows %s", (_, info, pictures) => {
  open(LechangeLivePage, camera(LECHANGE));
  expect([screen.getByRole("status").textContent, vi.mocked(getCameraInfo).mock.calls[0]!.slice(0, 2)]).toEqual([
    "加载中",
    ["KRVLeChange", LECHANGE],
  ]);
  answer(getCameraInfo, info);
  const shown = [...document.querySelectorAll<HTMLImageElement>(".view > img")].map(({ src }) => src);
  expect([shown, screen.queryByRole("status"), toasts]).toEqual([pictures, null, []]);
});

const ezviz = "https://module";
test.each<[Fields, Fields, Fields, unknown[][]]>([
  [{ code: "ABCDEF" }, { isEncrypt: 1 }, { ezviz }, [["C5", "ABCDEF"]]],
  [{ code: "ABCDEF" }, { isEncrypt: 0 }, { ezviz }, []],
  [{}, { isEncrypt: 1 }, { ezviz }, []],
  [{ code: "ABCDEF" }, { isEncrypt: 1 }, { ezvizOpen: "https://open" }, []],
])(
  "an EZVIZ camera with %j that reports %j, and the vendor servers %j: decryption requests %j",
  (configuration, info, own, calls) => {
    hostSettings.cameraMakers = own;
    vi.mocked(closeImageEncry).mockImplementation((_serial, _code, _ok, fail) => fail(""));
    open(EzvizLivePage, camera(EZVIZ, configuration));
    answer(getCameraInfo, { deviceSerial: "C5", ...info });
    expect(vi.mocked(closeImageEncry).mock.calls.map((call) => call.slice(0, 2))).toEqual(calls);
    expect(toasts).toEqual(calls.map(() => "解除加密失败，请退出重试"));
  },
);

test.each([
  ["监视", "CameraLivePage", { camera: { maker: "ezviz", deviceId: "C5" }, title: "客厅" }],
  ["SD卡录像", "CardVideosPage", { camera: { maker: "ezviz", deviceId: "C5" } }],
  ["报警信息", "EzvizAlarmCenter", { deviceKey: EZVIZ }],
])("%s opens %s", (name, component, params) => {
  const { top } = open(EzvizLivePage, camera(EZVIZ));
  answer(getCameraInfo);
  press(name);
  expect(top()).toMatchObject({ component, params });
});

test("closes the pages of a camera that another phone has deleted, unless its editor does this", async () => {
  const { deviceMap } = AppData;
  const inputs = camera(EZVIZ);
  const lose = async () => {
    deviceMap.delete(EZVIZ);
    notifyRecordChanged(`d:${EZVIZ}`);
    await nextPaint();
  };
  deviceMap.set(EZVIZ, inputs.cameraData);
  const { stack } = open(EzvizLivePage, inputs);
  answer(getCameraInfo);
  const names = () => stack.routes().map(({ component }) => component);
  const editor = { name: "", component: "DeviceInfoView", data: inputs.cameraData };
  stack.push(editor);
  await lose();
  expect([toasts, names()]).toEqual([[], ["below", "page", "DeviceInfoView"]]);
  stack.remove(editor);

  deviceMap.set(EZVIZ, inputs.cameraData);
  press("监视");
  stack.push({ name: "", component: "MessageCenter" });
  await lose();
  expect([toasts, names()]).toEqual([["该设备已被删除"], ["below", "MessageCenter"]]);
});
