import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { callCloud, createTestHouse, findByName, home, takeNotifications } from "./testCloud";

beforeEach(() => createTestHouse());
afterEach(() => vi.useRealTimers());

const set = (name: string, value: unknown) =>
  callCloud("POST config/update", { name, value: JSON.stringify(value) })["code"];
const stored = (...nameList: string[]) => callCloud("POST config/list", { nameList });

function alarmSound(): unknown {
  const smoke = home.house.devices.get(findByName("厨房烟雾报警器")["deviceKey"])!;
  for (const trig of [true, false]) home.write(smoke, { function: { trig } });
  const [{ sound }] = takeNotifications();
  return sound;
}

test("an alarm notification has the sound that the user has selected", () => {
  expect([stored("pushSound"), alarmSound()]).toEqual([{ code: "0" }, "default"]);
  const police = { defence: "sound_police.mp3", device: "sound_police.mp3" };
  expect([set("pushSound", police), alarmSound()]).toEqual(["0", "sound_police.mp3"]);
  expect(stored("pushSound", "pushPhone")).toEqual({ code: "0", pushSound: JSON.stringify(police) });
  expect([set("pushSound", { disableSound: true }), alarmSound()]).toEqual(["0", "disableSound"]);
});

test.each<[string, string, Fields]>([
  ["an unknown name", "config/update", { name: "secret", value: "{}" }],
  ["a value that is no record", "config/update", { name: "pushSound", value: "loud" }],
  ["feedback without a text", "/noauth/category/feedback/add", { categoryId: 1, textContent: "", imageContent: [] }],
  ["feedback about nothing", "/noauth/category/feedback/add", { categoryId: 9, textContent: "a", imageContent: [] }],
])("%s is rejected", (_, path, body) => {
  expect(callCloud(`POST ${path}`, body)["code"]).toBe("4000");
});

test("feedback needs an existing category", () => {
  const [{ id: categoryId }] = callCloud("POST /noauth/category/list", { type: 1 })["category"][1];
  const feedback = { categoryId, textContent: "好用", userId: 1001, imageContent: ["aGk="] };
  expect(callCloud("POST /noauth/category/feedback/add", feedback)["code"]).toBe("0");
});
