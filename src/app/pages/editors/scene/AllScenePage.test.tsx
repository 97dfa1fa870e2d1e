// @vitest-environment happy-dom
import { act, screen } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { SceneRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { isTextShown, open, press } from "#app/testing/page";
import { AllScenePage } from "./AllScenePage";

const scene = (sceneId: number, more: Partial<SceneRecord>) =>
  AppData.sceneMap.set(String(sceneId), { sceneId, alias: `s${sceneId}`, flag: 0, state: "enable", ...more });
const seen = () => screen.getAllByRole("button", { name: /^(未分组|hall|attic|s\d)$/ }).map((one) => one.textContent);

beforeEach(() => {
  logInToEmptyHome();
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
  AppData.roomMap.set("2", { roomId: 2, roomName: "attic" });
  scene(1, { roomId: "1" });
  scene(2, { roomId: 99 });
  scene(3, { roomId: 2, state: "disable" });
  scene(4, { roomId: 1, flag: 1 });
});

test("lists scenes by room, those of deleted rooms first, and skips rooms without scenes", () => {
  open(AllScenePage);
  expect(seen()).toEqual(["未分组", "s2", "hall", "s1"]);
  press("未分组");
  scene(3, { roomId: 2 });
  act(() => emit("scene"));
  expect(seen()).toEqual(["未分组", "hall", "s1", "attic", "s3"]);
});

test("scenes can be added only with a cloud login", () => {
  const { unmount, top } = open(AllScenePage);
  press("添加");
  expect(top()).toMatchObject({ component: "SceneAddEdit" });
  unmount();
  flags.__login__ = false;
  open(AllScenePage);
  expect(isTextShown("全部情景模式") && screen.queryByRole("button", { name: "添加" })).toBeNull();
});
