// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { StartScene } from "#app/communication/requests/SceneRequests";
import { UpdateSecurityLinkState } from "#app/communication/requests/SecurityLinkageHttp";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { ScreenStack } from "#app/navigation/stack";
import { askForMicrophone } from "#app/platform/media/sound";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { advanceTimers, answer, isTextShown, open, press, type } from "#app/testing/page";
import { SpeechCommand } from "./SpeechCommand";
import { SpeechControlPage } from "./SpeechControlPage";
import { getErrorText, getSpeechSemanticName, speechErrorCodeMessage } from "./SpeechTextTool";

vi.mock(import("#app/communication/requests/SceneRequests"));
vi.mock(import("#app/communication/requests/SecurityLinkageHttp"));
vi.mock(import("#app/platform/media/sound"), () => ({ askForMicrophone: vi.fn(async () => undefined) }));

const onOff = vi.fn();
const device = (deviceKey: string, alias: string, roomId: number, more: Fields = {}) =>
  AppData.deviceMap.set(deviceKey, {
    ...{ deviceKey, alias, roomId, attachInfo: { speech: { support: true, onOff }, defence: {} } as never },
    ...more,
  });
const scene = (sceneId: number, alias: string, more: Fields = {}) =>
  AppData.sceneMap.set(String(sceneId), { sceneId, alias, houseId: 5, triggerList: [{ type: "click" }], ...more });
const zone = (defenceId: number, alias: string, more: Fields = {}) =>
  AppData.defenceMap.set(String(defenceId), {
    ...{ defenceId, alias, state: "disable", defaultDefence: 1, sensorList: [{ deviceKey: "d", function: {} }] },
    ...more,
  });

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
  vi.stubGlobal("SpeechRecognition", FakeRecognizer);
  logInToEmptyHome();
  for (const [roomId, roomName] of [
    [1, "客厅"],
    [2, "Living Room"],
    [3, "书房"],
  ] as const)
    AppData.roomMap.set(String(roomId), { roomId, roomName });
  device("a", "吊灯 1", 1);
  device("b", "吊灯1", 2);
  device("c", "窗帘", 1, { offlineState: true });
  device("d", "温度计", 1, { attachInfo: { speech: { support: false }, defence: {} } });
  scene(1, "回家");
  scene(2, "睡眠", { state: "disable" });
  scene(3, "起床", { triggerList: [] });
  scene(4, "有人开灯", { flag: 1 });
  // Without a type it is a normal zone.
  zone(1, "大门", { delayTime: "90", defaultDefence: null });
  zone(2, "烟雾", { defaultDefence: 0, state: "enable" });
  zone(3, "窗", { sensorList: [{ deviceKey: "c" }] });
  zone(5, "空房", { sensorList: [{ deviceKey: "gone" }] });
});

/** The reply on the page, and the rows below it. */
const replyText = () => document.querySelector(".talk > p:not(.me)")?.textContent;
const rows = () => Array.from(document.querySelectorAll(".row"), ({ textContent }) => textContent);
function say(sentence: string): void {
  type("请输入信息", sentence);
  fireEvent.submit(screen.getByLabelText("请输入信息"));
}

test("lists contain the rooms, and a tap on a scene runs it", () => {
  open(SpeechControlPage);
  expect(isTextShown("您可以这样控制我：")).toBe(true);
  say("有哪些设备");
  expect([replyText(), rows()]).toEqual(["为您找到以下设备", ["吊灯 1   客厅", "吊灯1   Living Room", "窗帘   客厅"]]);
  fireEvent.click(screen.getByText(/窗帘/));
  expect(onOff).not.toHaveBeenCalled();
  say("有哪些情景模式");
  expect(rows()).toEqual(["回家   常用", "睡眠   常用", "起床   常用"]);
  press(/回家/);
  expect([replyText(), rows()]).toEqual(['正在执行情景模式 "回家"', []]);
  answer(StartScene, "busy");
  expect(replyText()).toBe('"回家" 情景模式执行失败，请重试');
});

test("switches the lamp in the spoken room; without a room the user must select one", () => {
  open(SpeechControlPage);
  say("打开living room吊灯1");
  expect(onOff.mock.lastCall!.slice(0, 2)).toEqual([AppData.deviceMap.get("b"), true]);
  expect(replyText()).toBe("请稍候");
  answer(onOff);
  expect(replyText()).toBe("控制成功");
  say("关掉吊灯一");
  expect([onOff.mock.calls.length, rows()]).toEqual([1, ["吊灯 1   客厅", "吊灯1   Living Room"]]);
  press(/客厅/);
  expect(onOff.mock.lastCall!.slice(0, 2)).toEqual([AppData.deviceMap.get("a"), false]);
  answer(onOff, "showVdevice");
  expect(replyText()).toBe("该按键未学习");
  say("打开书房吊灯1");
  expect(replyText()).toBe("该房间没有这个设备");
  say("打开窗帘");
  expect([replyText(), onOff.mock.calls.length]).toEqual(["设备已离线，检查连接后重试", 2]);
});

test("finds a lamp if the cloud has sent the names of others as null", () => {
  Object.assign(AppData.roomMap.get("2")!, { roomName: null });
  Object.assign(AppData.deviceMap.get("b")!, { alias: null });
  expect(SpeechCommand.recognizeUserCmd("客厅").roomArray).toEqual([AppData.roomMap.get("1")]);
  open(SpeechControlPage);
  say("打开客厅吊灯1");
  expect(onOff.mock.lastCall![0]).toEqual(AppData.deviceMap.get("a"));
});

test.each([
  ["布防大门", "enable", "布防成功，将在 1分 30秒后生效"],
  ["撤防大门", undefined, "该安防联动已经为撤防状态"],
  ["撤防烟雾", undefined, "该安防联动为24小时防区，不能撤防"],
  ["布防窗", undefined, "窗帘不在线，请检查电源和网络是否已连接"],
  ["布防空房", undefined, "请添加触发条件"],
  ["睡眠", undefined, '"睡眠" 情景模式未开启'],
  ["执行起床", undefined, "该情景模式未设置点击启动，不可立即启动"],
])("the command '%s' sets the state %s and gets the reply: %s", (sentence, defenceState, text) => {
  open(SpeechControlPage);
  say(sentence);
  if (defenceState) {
    const [, list] = vi.mocked(UpdateSecurityLinkState).mock.lastCall!;
    expect(list).toEqual([{ defenceId: "1", defenceState }]);
    answer(UpdateSecurityLinkState);
  }
  expect([replyText(), vi.mocked(UpdateSecurityLinkState).mock.calls.length]).toEqual([text, defenceState ? 1 : 0]);
  expect(StartScene).not.toHaveBeenCalled();
});

test.each([{ loaded: false }, { outdated: true }])(
  "changes a zone even if its known state may be stale (%j)",
  (home) => {
    Object.assign(session, home);
    open(SpeechControlPage);
    say("撤防大门");
    answer(UpdateSecurityLinkState);
    expect(replyText()).toBe("撤防成功");
  },
);

test("arming a zone by voice reports its sensor problems", () => {
  AppData.deviceMap.get("d")!.saysOffline = true;
  open(SpeechControlPage);
  say("布防大门");
  answer(UpdateSecurityLinkState);
  const fault = "防区 '大门' 温度计不在线，请检查电源和网络是否已连接";
  expect(replyText()).toBe(`布防成功，将在 1分 30秒后生效\n${fault}`);
  zone(1, "大门", { state: "enable" });
  say("布防大门");
  expect(replyText()).toBe(`该安防联动已经为布防状态\n${fault}`);
});

test("keeps the error of a zone when another one with the same name succeeds", () => {
  zone(4, "窗 ");
  open(SpeechControlPage);
  say("布防窗");
  answer(UpdateSecurityLinkState);
  expect(replyText()).toBe("窗帘不在线，请检查电源和网络是否已连接\n布防成功");
});

test("devices with the same name and room are listed with their masters", () => {
  for (const [key, alias] of Object.entries({ e: "插座1", f: "插座2" })) {
    device(key, "空调", 3, { deviceInfo: { deviceKey: "", alias } });
  }
  open(SpeechControlPage);
  say("打开空调");
  expect(rows()).toEqual(["空调   书房   插座1", "空调   书房   插座2"]);
});

test("ignores replies to an earlier sentence", () => {
  open(SpeechControlPage);
  say("打开living room吊灯1");
  say("打开窗帘");
  answer(onOff);
  expect(replyText()).toBe("设备已离线，检查连接后重试");
});

test("a name alone, or that of a linkage, does nothing but gets a reply", () => {
  open(SpeechControlPage);
  for (const sentence of ["吊灯1", "大门", "有人开灯", "打开温度计"]) {
    say(sentence);
    expect(replyText()).toBeTruthy();
  }
  expect([onOff, StartScene, UpdateSecurityLinkState].map((one) => vi.mocked(one).mock.calls.length)).toEqual([
    0, 0, 0,
  ]);
});

/** Fake of the browser's speech recognizer. */
class FakeRecognizer {
  static last: FakeRecognizer;
  onstart?: () => void;
  onend?: () => void;
  onerror?: (event: object) => void;
  onresult?: (event: object) => void;
  start = vi.fn();
  abort = vi.fn();
  constructor() {
    FakeRecognizer.last = this;
  }
  hear(isFinal: boolean, ...guesses: string[]): void {
    const heard = Object.assign(
      guesses.map((transcript) => ({ transcript })),
      { isFinal },
    );
    act(() => this.onresult?.({ results: [heard] }));
  }
}

/** Waits until the user has answered the prompt for the microphone. */
const decided = () => act(() => vi.advanceTimersByTimeAsync(0));

test("listens when the page opens, executes one final sentence, and stops when the page closes", async () => {
  const { unmount } = open(SpeechControlPage);
  await decided();
  const first = FakeRecognizer.last;
  expect(first.start).toHaveBeenCalled();
  const hasMicrophone = () => screen.queryByRole("button", { name: "对讲" }) !== null;
  expect(hasMicrophone()).toBe(false);
  first.hear(false, "回家");
  expect(StartScene).not.toHaveBeenCalled();
  first.hear(true, "会家", "回家");
  first.hear(true, "会家", "回家");
  expect(StartScene).toHaveBeenCalledOnce();
  act(() => first.onend!());
  expect(hasMicrophone()).toBe(true);
  press("对讲");
  advanceTimers(1000);
  act(() => FakeRecognizer.last.onerror!({ error: "not-allowed" }));
  expect(isTextShown("语音控制需要获得此权限")).toBe(true);
  press("对讲");
  await decided();
  // The recognizer doesn't respond.
  advanceTimers(10_000);
  expect([hasMicrophone(), isTextShown("此浏览器不能识别语音，请输入文字")]).toEqual([true, true]);
  press("对讲");
  unmount();
  expect(FakeRecognizer.last.abort).toHaveBeenCalled();
  FakeRecognizer.last.hear(true, "回家");
  expect(StartScene).toHaveBeenCalledOnce();
});

test("waits for the user's decision about the microphone without a timeout", async () => {
  let decide = (_fault?: "missing") => {};
  vi.mocked(askForMicrophone).mockReturnValueOnce(new Promise((done) => (decide = done)));
  open(SpeechControlPage);
  advanceTimers(60_000);
  expect([FakeRecognizer.last.start.mock.calls.length, isTextShown("没有可用的麦克风")]).toEqual([0, false]);
  decide();
  await decided();
  expect(FakeRecognizer.last.start).toHaveBeenCalled();
});

test("without a microphone shows this immediately, with examples of commands to type", async () => {
  vi.mocked(askForMicrophone).mockResolvedValueOnce("missing");
  open(SpeechControlPage);
  await decided();
  expect([replyText(), isTextShown("有哪些设备"), isTextShown("布防...")]).toEqual(["没有可用的麦克风", true, false]);
  say("布防");
  expect([isTextShown("没有可用的麦克风"), isTextShown("有哪些设备"), isTextShown("布防...")]).toEqual([
    false,
    true,
    true,
  ]);
  say("打开窗帘");
  expect(isTextShown("有哪些设备")).toBe(false);
});

test("doesn't listen while another screen covers the page", async () => {
  const stack = new ScreenStack(() => undefined);
  const page = (isCovered: boolean) => (
    <CoveredContext value={isCovered}>
      <SpeechControlPage navigator={stack} route={{ name: "", component: "" }} />
    </CoveredContext>
  );
  const { rerender } = render(page(false));
  await decided();
  rerender(page(true));
  FakeRecognizer.last.hear(true, "回家");
  expect(StartScene).not.toHaveBeenCalled();
});

test("uses the last of several slots for the same field, and rejects unknown intents", () => {
  const slot = (name: string, word: string) => ({ name, value: word, normValue: `norm ${word}` });
  const read = (intent: string, ...slots: object[]) => getSpeechSemanticName({ semantic: [{ intent, slots }, {}] });
  expect(read("control", slot("name_device", "a"), slot("other", "b"), slot("name_scene", "c"))).toEqual({
    ...{ res: "SPEECH_SUCCESS", intent: "control", action: "" },
    ...{ controlType: "name_scene", controlName: "c", roomName: "" },
  });
  const error = { res: "SPEECH_ERROR" };
  expect([read("control"), read("wish", slot("name_scene", "a")), getSpeechSemanticName({})]).toEqual(
    Array(3).fill(error),
  );
});

test("recognizes error codes only as numbers", () => {
  vi.spyOn(Math, "random").mockReturnValue(0.99);
  expect([10120, 6055, "6055", 7].map(speechErrorCodeMessage)).toEqual([
    "网络开小差了，请检查您的网络",
    "网关版本过低，请前去升级网关",
    getErrorText(),
    getErrorText(),
  ]);
});

test("finds records and the requested action by keywords", () => {
  const found = (text: string) => {
    const { roomArray, sceneArray, deviceArray, defenceArray, cmdAction } = SpeechCommand.recognizeUserCmd(text);
    return [roomArray, sceneArray, deviceArray, defenceArray].map(({ length }) => length).concat(cmdAction as never);
  };
  expect(found("打开客厅吊灯一")).toEqual([1, 0, 2, 0, "on"]);
  expect(found("大门开关")).toEqual([0, 0, 0, 1, "off"]);
  expect(found("有哪些房间")).toEqual([0, 0, 0, 0, "ActionAllRooms"]);
  expect(found("")).toEqual([3, 3, 0, 0, "unknow"]);
  expect([SpeechCommand.isContain("2楼", "二楼"), SpeechCommand.isContain("11", "十一")]).toEqual([true, false]);
});
