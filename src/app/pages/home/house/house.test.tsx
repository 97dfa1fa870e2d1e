// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, renderHook, screen } from "@testing-library/react";
import type { ComponentType } from "react";
import { beforeEach, describe, expect, test, vi } from "vitest";
import { emit, timesEmitted } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import { getPosition } from "#app/communication/requests/GetPosition";
import { updateHouse } from "#app/communication/requests/HouseHttp";
import { getCityList, getCityWeather } from "#app/communication/requests/WeatherRequests";
import { AppData } from "#app/model/AppData";
import { houseCity } from "#app/model/houseCity";
import { notifyAllRecordsChanged } from "#app/model/recordChanges";
import { Storage } from "#app/model/Storage";
import { endSession, session } from "#app/model/session";
import { pressBackKey } from "#app/navigation/backKey";
import { CoveredContext } from "#app/navigation/CoveredContext";
import type { PageProps } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import { WeatherView } from "#app/pages/home/weather/WeatherView";
import { fakeStorage } from "#app/testing/fakeStorage";
import {
  advanceTimers,
  answer as answerRequest,
  asksToSave,
  isTextShown,
  press,
  pressAndHold,
  toasts,
} from "#app/testing/page";
import { useWallpaper } from "#app/widgets/hooks/useWallpaper";
import { ChangePositionPage } from "./ChangePositionPage";
import { HouseEditPage } from "./HouseEditPage";
import { PhotoCutView } from "./PhotoCutView";
import { useWallpaperChoice } from "./useWallpaperChoice";

vi.mock(import("#app/communication/requests/GetPosition"));
vi.mock(import("#app/communication/requests/HouseHttp"));
vi.mock(import("#app/communication/requests/WeatherRequests"));

let stack: ScreenStack;

/** Opens a page above the home. */
function open(Page: ComponentType<never>, params: Fields = {}) {
  const route = { name: "page", component: "page", params };
  stack.push(route);
  const Any = Page as ComponentType<PageProps>;
  return render(<Any {...params} navigator={stack} route={route} />);
}
const top = () => stack.routes().at(-1)!;
/** Replies to the last call of a request. Without `reply` the request fails. */
const answer = (request: (...args: never[]) => void, reply: object | string = "失败，请重试") =>
  answerRequest(request, reply);
const weatherReply = (...results: unknown[]) => ({ data: JSON.stringify({ results }) });
const notice = (house: Fields) => {
  Object.assign(AppData, { houseName: house["name"], location: house["location"] });
  act(() => emit("houseInfoUpdate", { houseId: 1, ...house }));
};

function Home() {
  const { photo, name } = useWallpaper();
  return <p>{`home ${photo ?? name}`}</p>;
}

beforeEach(() => {
  vi.useFakeTimers();
  for (const request of [getPosition, updateHouse, getCityList, getCityWeather]) vi.mocked(request).mockReset();
  flags.__login__ = true;
  endSession();
  Object.assign(AppData, { houseId: 1, houseName: "湖畔", location: "杭州" });
  stack = new ScreenStack(() => undefined);
  stack.push({ name: "home", component: "home" });
});

describe("the weather header", () => {
  const show = () => render(<WeatherView navigator={stack} />);
  const load = () => {
    session.loaded = true;
    act(() => emit("startGetPosition", true));
  };

  test("requests the weather of the house's city once, after the home has loaded", () => {
    show();
    expect(getCityWeather).not.toHaveBeenCalled();
    load();
    expect(vi.mocked(getCityWeather).mock.calls.map(([name]) => name)).toEqual(["杭州"]);
    expect(getPosition).not.toHaveBeenCalled();
    expect([isTextShown("未知天气"), isTextShown("--"), isTextShown("℃")]).toEqual([true, true, false]);
    expect(screen.getByRole<HTMLButtonElement>("button").disabled).toBe(true);

    answer(getCityWeather, weatherReply({ now: { text: "多云", code: "4", temperature: "23" } }));
    expect([isTextShown("多云"), isTextShown("23"), isTextShown("℃")]).toEqual([true, true, true]);
    expect(screen.getByRole<HTMLButtonElement>("button").disabled).toBe(false);
  });

  test.each([
    ["a reply without results", weatherReply(), "多云", true],
    ["a failed request", undefined, "多云", true],
    ["an invalid reply", { data: "{" }, "多云", true],
    ["a result without weather", weatherReply({}), "未知天气", true],
    ["a code without an icon", weatherReply({ now: { text: "晴", code: "39", temperature: "5" } }), "晴", false],
  ])("shows the weather and its icon after %s", (_, reply, text, isDrawn) => {
    session.loaded = true;
    const { container } = show();
    answer(getCityWeather, weatherReply({ now: { text: "多云", code: "4", temperature: "23" } }));
    notice({ name: "湖畔", location: "北京" });
    answer(getCityWeather, reply);
    expect([isTextShown(text), container.querySelector(".pic") !== null]).toEqual([true, isDrawn]);
    expect(screen.getByRole<HTMLButtonElement>("button").disabled).toBe(false);
  });

  test("ignores a late reply for the previous city", () => {
    session.loaded = true;
    show();
    const [, late] = vi.mocked(getCityWeather).mock.lastCall!;
    notice({ name: "湖畔", location: "三亚" });
    answer(getCityWeather, weatherReply({ now: { text: "晴", code: "0", temperature: "27" } }));
    act(() => late(weatherReply({ now: { text: "多云", code: "4", temperature: "3" } })));
    expect([isTextShown("27"), isTextShown("3")]).toEqual([true, false]);
  });

  test("requests the weather every hour, and after a failure every minute", () => {
    const [HOUR, MINUTE] = [3_600_000, 60_000];
    session.loaded = true;
    show();
    const asked = (wait: number) => {
      vi.mocked(getCityWeather).mockClear();
      act(() => vi.advanceTimersByTime(wait));
      return vi.mocked(getCityWeather).mock.calls.length;
    };
    const weather = (temperature: string) => weatherReply({ now: { text: "多云", code: "4", temperature } });
    answer(getCityWeather, weather("23"));
    expect(asked(HOUR - MINUTE)).toBe(0);
    expect(asked(MINUTE)).toBe(1);
    expect(screen.getByRole<HTMLButtonElement>("button").disabled).toBe(false);
    answer(getCityWeather);
    expect(asked(MINUTE)).toBe(1);
    answer(getCityWeather, weather("12"));
    expect([isTextShown("12"), asked(HOUR - MINUTE)]).toEqual([true, 0]);
  });

  test.each(["", undefined, "未知地点"])("locates a house whose city is '%s', and saves the result", (location) => {
    AppData.location = location;
    show();
    load();
    expect([isTextShown("未知地点"), vi.mocked(getCityWeather).mock.calls.length]).toEqual([true, 0]);
    answer(getPosition, { attribution2: "上海" });
    expect(vi.mocked(updateHouse).mock.lastCall![0]).toEqual({ houseId: 1, name: "湖畔", location: "上海" });
    notice({ name: "湖畔", location: "上海" });
    answer(updateHouse, {});
    expect([isTextShown("上海"), vi.mocked(getCityWeather).mock.calls.length]).toEqual([true, 1]);
  });

  test("saves nothing if no city is found, and shows a message if the permission is denied", () => {
    AppData.location = "";
    session.loaded = true;
    show();
    answer(getPosition, { attribution2: "未知地点" });
    act(() => emit("startGetPosition", false));
    const [, fail] = vi.mocked(getPosition).mock.lastCall!;
    act(() => fail(true));
    expect([vi.mocked(updateHouse).mock.calls.length, toasts]).toEqual([0, ["请开启您的定位权限"]]);
    expect(screen.getByRole<HTMLButtonElement>("button").disabled).toBe(false);
  });

  test.each([
    ["another phone has selected a city", () => notice({ name: "湖畔", location: "三亚" })],
    ["another user has logged in", endSession],
  ])("doesn't save a position that is found after %s", (_, happen) => {
    AppData.location = "";
    session.loaded = true;
    show();
    act(happen);
    answer(getPosition, { attribution2: "上海" });
    expect(updateHouse).not.toHaveBeenCalled();
  });

  test("doesn't save a requested position if a city was selected during the search", () => {
    session.loaded = true;
    show();
    act(() => emit("startGetPosition", false));
    notice({ name: "湖畔", location: "三亚" });
    answer(getPosition, { attribution2: "上海" });
    expect(updateHouse).not.toHaveBeenCalled();
  });

  test("shows a selected city once it is saved, until the house's notice contains another one", () => {
    session.loaded = true;
    show();
    answer(getCityWeather);
    press("杭州");
    const { changePosition } = top().params!;
    act(() => changePosition("北京"));
    expect(isTextShown("杭州")).toBe(true);
    answer(updateHouse, {});
    expect([isTextShown("北京"), houseCity(), AppData.location]).toEqual([true, "北京", "杭州"]);
    expect(vi.mocked(getCityWeather).mock.lastCall![0]).toBe("北京");
    for (const location of ["三亚", "杭州"]) {
      notice({ name: "湖畔", location });
      expect(isTextShown(location)).toBe(true);
    }
  });
});

describe("the city picker", () => {
  const cities = [
    { id: 1, locationName: "北京", locationNameEng: "Beijing", locationLongitude: 116 },
    { id: 2, locationName: "鞍山", locationNameEng: "Anshan" },
    { id: 3, locationName: "小镇", locationNameEng: "anyang" },
    { id: 4, locationName: "保定", locationNameEng: "Baoding" },
  ];
  const calls: string[] = [];
  const params = {
    changePosition: (name: string) => calls.push(`change ${name}`),
    removeLoadingView: () => calls.push("remove"),
    restoreLocation: (place: string) => calls.push(`restore ${place}`),
  };
  beforeEach(() => void calls.splice(0));

  test("lists the cities by letter, each group in the order of the cloud", () => {
    open(ChangePositionPage, { ...params, houseLocation: "未知地点" });
    answer(getCityList, cities);
    expect(isTextShown("当前位置：")).toBe(true);
    const lines = [...document.querySelectorAll(".longlist h3, .longlist .row")].map(({ textContent }) => textContent);
    expect(lines.slice(1)).toEqual(["A", "鞍山", "B", "北京", "保定", "a", "小镇"]);
    press("保定");
    expect([calls, top().name]).toEqual([["change 保定"], "home"]);
  });

  test("passes the whole city to `callBackPosition`, also for the phone's position", () => {
    const callBackPosition = vi.fn();
    open(ChangePositionPage, { ...params, callBackPosition });
    answer(getCityList, cities);
    expect(screen.getByRole<HTMLButtonElement>("button", { name: "定位中" }).disabled).toBe(true);
    advanceTimers(1000);
    answer(getPosition);
    press("定位失败");
    advanceTimers(1000);
    const place = { locationNameEng: "Shanghai", locationLongitude: 121, locationLatitude: 31 };
    answer(getPosition, { attribution2: "上海", ...place });
    press("上海");
    press("北京");
    expect(callBackPosition.mock.calls).toEqual([[{ locationName: "上海", ...place }], [cities[0]]]);
    expect(calls).toEqual([]);
  });

  test("locates the phone again for the weather header if the selected position has no name", () => {
    AppData.location = "杭州";
    render(<WeatherView navigator={stack} />);
    open(ChangePositionPage, params);
    answer(getCityList, cities);
    advanceTimers(1000);
    answer(getPosition, {});
    fireEvent.click(screen.getAllByRole("button", { name: "未知地点" }).at(-1)!);
    expect([calls, top().name, vi.mocked(getPosition).mock.calls.length]).toEqual([["remove"], "home", 2]);
  });

  test("doesn't pass a position without a name to `callBackPosition`, and doesn't change the house", () => {
    const callBackPosition = vi.fn();
    const before = timesEmitted("startGetPosition");
    open(ChangePositionPage, { callBackPosition });
    answer(getCityList, cities);
    advanceTimers(1000);
    answer(getPosition, {});
    press("未知地点");
    expect([top().name, callBackPosition.mock.calls]).toEqual(["home", []]);
    expect(timesEmitted("startGetPosition")).toBe(before);
  });

  test("the back button and the back key tell the caller that no city was selected", () => {
    for (const leave of [() => press("返回"), () => act(() => void pressBackKey())]) {
      open(ChangePositionPage, { ...params, houseLocation: "杭州" });
      leave();
      expect(top().name).toBe("home");
      cleanup();
    }
    expect(calls).toEqual(["restore 杭州", "restore 杭州"]);
  });

  test.each([[undefined], [[]]])("a city list that was received as %j can be loaded again", (reply) => {
    open(ChangePositionPage, params);
    answer(getCityList, reply);
    expect(isTextShown("获取城市列表失败")).toBe(true);
    press("获取城市列表失败");
    answer(getCityList, cities);
    expect(isTextShown("北京")).toBe(true);
  });
});

describe("the house's settings", () => {
  const openHouse = (houseLocation = "杭州") => open(HouseEditPage, { houseLocation });
  const chosen = () =>
    screen
      .getAllByRole("button", { name: /^当前使用 /, pressed: true })
      .map((tile) => tile.getAttribute("aria-label")!.slice(5));
  const read = (key: string) => JSON.parse(fakeStorage.get(key) ?? "null");
  const saved = () => {
    press("保存");
    answer(updateHouse, {});
    advanceTimers(500);
  };

  test("requires a city before the house can be saved", () => {
    openHouse("未知地点");
    press("保存");
    expect([toasts, vi.mocked(updateHouse).mock.calls.length]).toEqual([["请先确定家庭位置"], 0]);
    press(/家庭位置/);
    expect(top().params!["houseLocation"]).toBe("");
    act(() => top().params!["changePosition"]("北京"));
    saved();
    expect(vi.mocked(updateHouse).mock.lastCall![0]).toEqual({ houseId: 1, name: "湖畔", location: "北京" });
  });

  test("stores a built-in wallpaper for this house only, after the house was saved", () => {
    fakeStorage.set("houseBackgroundImage", '{"2":4}');
    openHouse();
    expect(chosen()).toEqual(["家庭主题壁纸 2"]);
    press("家庭主题壁纸 4");
    press("保存");
    answer(updateHouse);
    expect([toasts, read("houseBackgroundImage"), top().name]).toEqual([["失败，请重试"], { 2: 4 }, "page"]);
    saved();
    expect([read("houseBackgroundImage"), top().name]).toEqual([{ 1: 3, 2: 4 }, "home"]);
  });

  test("keeps the typed name when another phone saves the house, and adopts its city", () => {
    openHouse();
    press(/家庭名称/);
    const type = (value: string) => fireEvent.change(screen.getByRole("textbox"), { target: { value } });
    type("十一个汉字的家庭名称呀");
    press("确定");
    expect(toasts).toEqual(["最大长度为10个汉字或20个字母"]);
    type("十个汉字的家庭名称呀");
    press("确定");
    expect(isTextShown("十个汉字的家庭名称呀")).toBe(true);
    act(() => emit("houseInfoUpdate", { houseId: 2, name: "别家", location: "拉萨" }));
    expect(isTextShown("拉萨")).toBe(false);
    notice({ name: "新家", location: "三亚" });
    expect([isTextShown("十个汉字的家庭名称呀"), isTextShown("三亚")]).toEqual([true, true]);
    saved();
    const { name, location } = vi.mocked(updateHouse).mock.lastCall![0];
    expect([name, location]).toEqual(["十个汉字的家庭名称呀", "三亚"]);
  });

  test("without the cloud, a new name couldn't be saved, so none can be entered", () => {
    flags.__login__ = false;
    openHouse();
    press(/家庭名称/);
    expect(screen.queryByRole("textbox")).toBeNull();
  });

  test("the city at the phone's position replaces the selected one", () => {
    openHouse();
    press(/家庭位置/);
    act(() => top().params!["changePosition"]("北京"));
    expect(isTextShown("北京")).toBe(true);
    act(() => top().params!["removeLoadingView"]());
    notice({ name: "湖畔", location: "三亚" });
    expect(isTextShown("三亚")).toBe(true);
  });

  test("going back asks whether to save changes, also after a failed save", () => {
    fakeStorage.set("houseBackgroundImage", '{"1":4}');
    openHouse();
    const rename = (value: string) => {
      press(/家庭名称/);
      fireEvent.change(screen.getByRole("textbox"), { target: { value } });
      press("确定");
    };
    const move = (city: string) => {
      press(/家庭位置/);
      act(() => top().params!["changePosition"](city));
      stack.pop();
    };
    const changes = [
      [() => rename("新家"), () => rename("湖畔")],
      [() => move("北京"), () => move("杭州")],
      [() => press("家庭主题壁纸 1"), () => press("家庭主题壁纸 5")],
    ] as const;
    for (const [change, undo] of changes) {
      expect(asksToSave()).toBe(false);
      change();
      expect([asksToSave(), asksToSave()]).toEqual([true, false]);
      undo();
    }
    rename("新家");
    press("保存");
    expect(asksToSave()).toBe(false);
    answer(updateHouse);
    expect([isTextShown("新家"), asksToSave()]).toEqual([true, true]);
  });

  test("saves unchanged fields with the values of the latest load", () => {
    openHouse();
    press(/家庭位置/);
    act(() => top().params!["changePosition"]("北京"));
    Object.assign(AppData, { houseName: "新家", location: "三亚" });
    act(notifyAllRecordsChanged);
    advanceTimers(100);
    expect([isTextShown("新家"), isTextShown("北京")]).toEqual([true, true]);
    saved();
    expect(vi.mocked(updateHouse).mock.lastCall![0]).toEqual({ houseId: 1, name: "新家", location: "北京" });
  });

  test("shows a search for the phone's position for at most 10 s", () => {
    const { container } = openHouse("");
    const turns = () => container.querySelector(".turn") !== null;
    press(/家庭位置/);
    expect(turns()).toBe(true);
    act(() => top().params!["removeLoadingView"]());
    advanceTimers(9999);
    expect(turns()).toBe(true);
    advanceTimers(1);
    expect(turns()).toBe(false);
  });

  describe("with the user's own photos", () => {
    const home = () => screen.getByText(/^home /).textContent;
    const remove = (label: string) => {
      pressAndHold(screen.getByRole("button", { name: new RegExp(`${label}$`) }));
      press("确定");
    };
    beforeEach(() => {
      fakeStorage.set("PersonImage", '["aaa","bbb"]');
      fakeStorage.set("ChoosePersonImage", '"aaa"');
      render(<Home />);
    });

    test("deleting a photo that isn't in use doesn't change the wallpaper", () => {
      openHouse();
      remove("自定义 2");
      expect([read("PersonImage"), read("ChoosePersonImage"), chosen()]).toEqual([["aaa"], "aaa", ["自定义 1"]]);
      expect(home()).toMatch(/aaa$/);
    });

    test("deleting a selected but unsaved photo selects the wallpaper in use again", () => {
      openHouse();
      press("自定义 2");
      remove("自定义 2");
      expect([chosen(), home()]).toEqual([["自定义 1"], "home data:image/jpeg;base64,aaa"]);
    });

    test("deleting the photo in use selects the built-in wallpaper", () => {
      openHouse();
      remove("自定义 1");
      expect([read("PersonImage"), fakeStorage.has("ChoosePersonImage")]).toEqual([["bbb"], false]);
      expect([chosen(), home()]).toEqual([["家庭主题壁纸 2"], "home house/house_1.png"]);
    });

    test("keeps a selection that the user made before the stored one was read", () => {
      const answers: (() => void)[] = [];
      const get = vi.spyOn(Storage, "get");
      get.mockImplementation((key, answer) => void answers.push(() => answer(fakeStorage.get(key))));
      fakeStorage.set("houseBackgroundImage", '{"1":4}');
      openHouse();
      press("家庭主题壁纸 4");
      act(() => {
        for (const tell of answers) tell();
      });
      get.mockRestore();
      expect(chosen()).toEqual(["家庭主题壁纸 4"]);
    });

    test("a new photo becomes the wallpaper once it is stored", () => {
      const { result } = renderHook(useWallpaperChoice);
      const update = vi.spyOn(Storage, "update").mockImplementation(() => {});
      const add = () => act(() => result.current.add("ccc"));
      add();
      update.mockRestore();
      expect([result.current.photo, home()]).toEqual(["aaa", expect.stringMatching(/aaa$/)]);
      add();
      expect([result.current.photo, home()]).toEqual(["ccc", expect.stringMatching(/ccc$/)]);
    });

    test("only a selected photo needs saving, not one that was added or deleted", () => {
      const { result } = renderHook(useWallpaperChoice);
      const isChangedBy = (change: (choice: typeof result.current) => void) => {
        act(() => change(result.current));
        return result.current.isChanged;
      };
      expect([
        isChangedBy(({ choosePhoto }) => choosePhoto("bbb")),
        isChangedBy(({ add }) => add("ccc")),
        isChangedBy(({ chooseBuiltIn }) => chooseBuiltIn(3)),
        isChangedBy(({ choosePhoto }) => choosePhoto("ccc")),
        isChangedBy(({ remove }) => remove("ccc")),
        isChangedBy(({ chooseBuiltIn }) => chooseBuiltIn(1)),
      ]).toEqual([true, false, true, false, true, false]);
    });

    test("saving before the stored wallpaper was read doesn't change it", () => {
      const get = vi.spyOn(Storage, "get").mockImplementation(() => {});
      openHouse();
      saved();
      get.mockRestore();
      expect(read("ChoosePersonImage")).toBe("aaa");
    });

    test("the home shows another selection once it is saved", () => {
      openHouse();
      press("自定义 2");
      expect(home()).toMatch(/aaa$/);
      saved();
      expect(home()).toMatch(/bbb$/);
      cleanup();
      render(<Home />);
      openHouse();
      press("家庭主题壁纸 1");
      saved();
      expect([home(), fakeStorage.has("ChoosePersonImage")]).toEqual(["home house/house_0.png", false]);
    });
  });
});

test("the back key closes a page above the crop dialog, and not the dialog", () => {
  const cancel = vi.fn();
  const cut = (isCovered: boolean) => (
    <CoveredContext value={isCovered}>
      <PhotoCutView photo={document.createElement("canvas")} choose={() => {}} cancel={cancel} />
    </CoveredContext>
  );
  const { rerender } = render(cut(true));
  expect([pressBackKey(), cancel.mock.calls.length]).toEqual([false, 0]);
  rerender(cut(false));
  expect([pressBackKey(), cancel.mock.calls.length]).toEqual([true, 1]);
});
