// @vitest-environment happy-dom
import { act, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import { sendTCPMessagePerformDefence } from "#app/communication/command/gatewayConnection";
import { handleFrame } from "#app/communication/command/gatewayFrames";
import { UpdateSecurityLinkState } from "#app/communication/requests/SecurityLinkageHttp";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { AppData } from "#app/model/AppData";
import { markHomeFresh, markHomeStale } from "#app/model/homeFreshness";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { session } from "#app/model/session";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { advanceTimers, answer, isTextShown, nextPaint, open, press, pressAndHold, toasts } from "#app/testing/page";
import { MessageDialogQueue } from "#app/widgets/dialogs/MessageDialogQueue";
import { DefencePage } from "./DefencePage";

vi.mock(import("#app/communication/requests/SecurityLinkageHttp"));
vi.mock(import("#app/communication/command/gatewayConnection"));
vi.mock(import("#app/communication/sync/InitDataAfterConnect"));

const zone = (defenceId: number, alias: string, state: string, deviceKey = "door", defaultDefence = 1) =>
  AppData.defenceMap.set(String(defenceId), {
    defenceId,
    alias,
    state,
    defaultDefence,
    sensorList: [{ deviceKey, function: {} }],
  });
const rings = () => document.querySelectorAll(".wait").length;
const wanted = () => vi.mocked(UpdateSecurityLinkState).mock.lastCall![1][0]!.defenceState;
const tile = (name: RegExp) => screen.getByRole("button", { name });

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
  logInToEmptyHome();
  AppData.deviceMap.set("door", { deviceKey: "door", alias: "大门" });
  AppData.deviceMap.set("window", { deviceKey: "window", alias: "窗", offlineState: true });
  zone(1, "hall", "disable");
  zone(2, "smoke", "enable", "door", 0);
});

test("a zone's tile shows the state that the home reports, not the requested one", () => {
  open(DefencePage);
  expect(isTextShown("全区")).toBe(false);
  press(/hall/);
  expect([rings(), tile(/hall/).textContent]).toEqual([1, "hall关闭"]);
  answer(UpdateSecurityLinkState, "busy");
  expect([rings(), tile(/hall/).textContent, toasts]).toEqual([0, "hall关闭", ["开启失败"]]);
  press(/hall/);
  answer(UpdateSecurityLinkState);
  expect([tile(/hall/).textContent, toasts.at(-1)]).toEqual(["hall关闭", "开启成功"]);
  zone(1, "hall", "enable");
  act(() => emit("defence"));
  expect(tile(/hall/).textContent).toBe("hall开启");
  // Without a connection to the home the state is unknown.
  session.outdated = true;
  act(() => emit("homeAge"));
  expect([/hall/, /smoke/].map((name) => tile(name).textContent)).toEqual(["hall未知", "smoke开启"]);
  // The first tap arms, so that it can't disarm a zone by mistake.
  const states = ["enable", "disable", "enable"].map(() => {
    advanceTimers(500);
    press(/hall/);
    answer(UpdateSecurityLinkState);
    return wanted();
  });
  expect(states).toEqual(["enable", "disable", "enable"]);
});

test("a double tap arms a zone and doesn't disarm it again", () => {
  open(DefencePage);
  const states = [0, 200, 500].map((pause) => {
    advanceTimers(pause);
    press(/hall/);
    answer(UpdateSecurityLinkState);
    zone(1, "hall", wanted());
    act(() => emit("defence"));
    return wanted();
  });
  // The second tap belongs to a double tap.
  expect(states).toEqual(["enable", "enable", "disable"]);
});

test("after a gateway login the state of zones is unknown until reported, arming shows no message, and zones can't be added", () => {
  flags.__login__ = false;
  open(DefencePage);
  expect([/hall/, /smoke/].map((name) => tile(name).textContent)).toEqual(["hall未知", "smoke开启"]);
  press(/hall/);
  answer(sendTCPMessagePerformDefence, "no answer");
  expect([rings(), toasts, screen.queryByRole("button", { name: "添加" })]).toEqual([0, ["no answer"], null]);
  press(/hall/);
  handleFrame({
    topic: "local/g/g",
    payload: '{"cmd":"updateDefenceListState","defenceList":[{"defenceId":"1","defenceState":"enable"}]}',
  });
  answer(sendTCPMessagePerformDefence);
  expect([tile(/hall/).textContent, toasts.length]).toEqual(["hall开启", 1]);
  expect(UpdateSecurityLinkState).not.toHaveBeenCalled();
});

test("after a gateway login a tap disarms a zone only if its state was reported since the last connection", () => {
  flags.__login__ = false;
  zone(1, "hall", "enable");
  open(DefencePage);
  const tap = () => {
    advanceTimers(500);
    press(/hall/);
    const [[{ defenceState }]] = vi.mocked(sendTCPMessagePerformDefence).mock.lastCall!;
    return defenceState;
  };
  const report = () =>
    act(() =>
      handleFrame({ topic: "local/g/g", payload: '{"cmd":"updateDefence","data":{"defenceId":1,"state":"enable"}}' }),
    );
  expect([tile(/hall/).textContent, tap()]).toEqual(["hall未知", "enable"]);
  report();
  expect(tap()).toBe("disable");
  act(markHomeStale);
  advanceTimers(1000);
  expect([tile(/hall/).textContent, tap()]).toEqual(["hall未知", "enable"]);
  act(markHomeFresh);
  report();
  // The connection is back before the home is shown as stale.
  act(markHomeStale);
  act(markHomeFresh);
  expect(tap()).toBe("enable");
});

test("a tap after a second outage arms a zone that this phone armed during the first", () => {
  open(DefencePage);
  const states = [1, 2].map(() => {
    act(markHomeStale);
    advanceTimers(1000);
    // An earlier tap would refer to the state before the outage.
    advanceTimers(500);
    press(/hall/);
    answer(UpdateSecurityLinkState);
    act(markHomeFresh);
    return wanted();
  });
  expect(states).toEqual(["enable", "enable"]);
});

test("a zone's tile shows when a sensor goes offline, returns or is deleted", async () => {
  vi.useRealTimers();
  zone(3, "attic", "enable", "attic");
  open(DefencePage);
  const texts = [];
  for (const change of [
    () => AppData.deviceMap.set("attic", { deviceKey: "attic", saysOffline: true }),
    () => AppData.deviceMap.set("attic", { deviceKey: "attic" }),
    () => AppData.deviceMap.delete("attic"),
  ]) {
    change();
    notifyRecordChanged("d:attic");
    await nextPaint();
    texts.push(tile(/attic/).textContent);
  }
  expect(texts).toEqual(["attic开启|离线", "attic开启", "attic开启|离线"]);
});

test("a long press opens the editor of a zone and doesn't change its state", () => {
  const { top } = open(DefencePage);
  pressAndHold(tile(/hall/));
  expect(top()).toMatchObject({ component: "SecurityLinkageAddEdit", params: { defence: { defenceId: 1 } } });
  expect(UpdateSecurityLinkState).not.toHaveBeenCalled();
});

test("shows sensor problems together with the result, in a dialog that the user must close", () => {
  zone(3, "attic", "disable", "window");
  open(DefencePage);
  render(<MessageDialogQueue />);
  press("布防");
  const list = [{ defenceId: "1", defenceState: "enable" }];
  expect(vi.mocked(UpdateSecurityLinkState).mock.lastCall!.slice(0, 2)).toEqual(["1", list]);
  answer(UpdateSecurityLinkState);
  press(/attic/);
  const message = () => screen.queryByRole("alertdialog")?.querySelector("p")?.textContent;
  expect(message()).toBe("一键布防成功\n\n防区 'attic' 窗不在线，请检查电源和网络是否已连接\n开启失败");
  press("确定");
  expect(message(), "the next message").toBe("开启失败窗不在线，请检查电源和网络是否已连接");
  press("确定");
  expect([message(), toasts]).toEqual([undefined, []]);
});

test("disarming all zones while arming is pending is sent after the reply, so that the last command wins", async () => {
  zone(3, "attic", "disable");
  const sent = () => vi.mocked(UpdateSecurityLinkState).mock.calls.map(([type]) => type);
  const turn = (state: string) => {
    for (const id of [1, 3]) AppData.defenceMap.get(String(id))!.state = state;
    act(() => emit("defence"));
  };
  open(DefencePage);
  press("布防");
  // All zones are still shown as disarmed.
  press("撤防");
  expect([sent(), toasts], "the second request must not overtake the first").toEqual([["1"], []]);
  answer(UpdateSecurityLinkState);
  await act(async () => {});
  expect(sent()).toEqual(["1", "2"]);
  answer(UpdateSecurityLinkState);
  // The notice about the new state arrives after the reply.
  turn("enable");
  press("布防");
  expect(sent()).toEqual(["1", "2", "1"]);
  answer(UpdateSecurityLinkState);
  advanceTimers(5000);
  press("布防");
  expect([sent().length, toasts.at(-1)]).toEqual([3, "当前已是全部布防"]);
});

test("doesn't report all zones as disarmed after an arming whose result is unknown", () => {
  zone(3, "attic", "disable");
  open(DefencePage);
  for (const all of ["布防", "撤防"]) {
    press(all);
    answer(UpdateSecurityLinkState, "网络请求失败");
    answer(InitDataAfterConnect, "网络请求失败");
  }
  expect(toasts).toEqual(["一键布防失败", "一键撤防失败"]);
});

test("disarming is sent after a timeout if arming gets no reply", async () => {
  zone(3, "attic", "disable");
  open(DefencePage);
  press("布防");
  press("撤防");
  advanceTimers(5000);
  await act(async () => {});
  expect(vi.mocked(UpdateSecurityLinkState).mock.calls.map(([type]) => type)).toEqual(["1", "2"]);
});

test.each([
  ["a notice reported it as armed", false, "enable", 0, "开启成功"],
  ["the reloaded home contains it as armed", false, "disable", 1, "开启成功"],
  ["the home was stale, and the reloaded one contains it as armed", true, "enable", 1, "开启成功"],
  ["the request wasn't executed", true, "enable", 1, "开启失败"],
])("finds out whether a zone was armed after the reply was lost: %s", (_, outdated, told, loads, said) => {
  open(DefencePage);
  press(/hall/);
  zone(1, "hall", told);
  session.outdated = outdated;
  answer(UpdateSecurityLinkState, "网络请求失败");
  expect([vi.mocked(InitDataAfterConnect).mock.calls.length, toasts.length]).toEqual([loads, 1 - loads]);
  if (loads) {
    zone(1, "hall", said === "开启成功" ? "enable" : "disable");
    answer(InitDataAfterConnect);
  }
  expect([toasts, rings()]).toEqual([[said], 0]);
});
