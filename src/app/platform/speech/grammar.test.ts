import { expect, test } from "vitest";
import { grammarOf, type SpokenNames } from "./grammar";

const HOME: SpokenNames = {
  scenes: ["回家", "睡眠模式", "开会", "GoodNight", "关灯", "不在家"],
  devices: [
    ...["吊灯", "灯1", "客厅阳台灯", "开关柜", "窗帘", "CeilingLamp", "关灯面板", "灯面板"],
    ...["灯", "酒吧", "将军灯", "院门"],
  ],
  zones: ["客厅", "大门", "FrontDoor", "水吧"],
  rooms: ["客厅", "客厅阳台", "2楼书房", "LivingRoom"],
};
const understand = grammarOf(HOME);

/** Returns the meaning in short: the requested list, or the action, target and room. */
function short(sentence: string): string {
  const { rc, semantic, text } = understand(sentence);
  expect(text).toBe(sentence);
  if (rc !== 0) return "";
  const { intent, slots } = semantic![0]!;
  const named = (start: string) => slots.find(({ name }) => name.startsWith(start));
  if (intent === "ask") return `ask ${slots[0]!.normValue}`;
  const target = slots.find(({ name }) => /name_(device|scene|defence)/.test(name))!;
  const parts = [named("action_")?.normValue, target.name, target.value, named("name_room")?.value];
  return parts.filter(Boolean).join(" ");
}

test.each([
  ["有哪些设备", "ask device"],
  ["有哪些情景模式？", "ask scene"],
  ["有哪些安防联动", "ask defence"],
  ["房间有哪些", "ask room"],
  ["Which devices are there?", "ask device"],
  ["Which security zones are there", "ask defence"],
  ["打开吊灯", "dev_on name_device 吊灯"],
  ["请帮我把吊灯关掉。", "dev_off name_device 吊灯"],
  ["我想打开客厅的吊灯", "dev_on name_device 吊灯 客厅"],
  ["关客厅阳台吊灯", "dev_off name_device 吊灯 客厅阳台"],
  ["打开客厅阳台灯", "dev_on name_device 客厅阳台灯"],
  ["關閉窗帘", "dev_off name_device 窗帘"],
  ["打开灯一", "dev_on name_device 灯1"],
  ["打开二楼书房吊灯", "dev_on name_device 吊灯 2楼书房"],
  ["开关柜打开", "dev_on name_device 开关柜"],
  ["Turn on the ceiling lamp in the living room", "dev_on name_device CeilingLamp LivingRoom"],
  ["please switch the living room ceiling lamp off", "dev_off name_device CeilingLamp LivingRoom"],
  ["布防大门", "def_on name_defence 大门"],
  ["大门撤防", "def_off name_defence 大门"],
  ["取消布防大门", "def_off name_defence 大门"],
  ["disarm the front door", "def_off name_defence FrontDoor"],
  ["arm front door", "def_on name_defence FrontDoor"],
  ["执行回家", "scene name_scene 回家"],
  ["执行情景模式回家", "scene name_scene 回家"],
  ["回家", "name_scene 回家"],
  ["开会", "name_scene 开会"],
  ["run good night", "scene name_scene GoodNight"],
  ["打开酒吧", "dev_on name_device 酒吧"],
  ["请把将军灯打开吧", "dev_on name_device 将军灯"],
  ["布防水吧", "def_on name_defence 水吧"],
  ["把灯一打开一下", "dev_on name_device 灯1"],
  ["打开一下吊灯", "dev_on name_device 吊灯"],
  ["客厅关灯", "dev_off name_device 灯 客厅"],
  ["客厅里开一下灯", "dev_on name_device 灯 客厅"],
  ["把客厅灯1关了", "dev_off name_device 灯1 客厅"],
  ["关灯", "name_scene 关灯"],
  ["客厅回家", "name_scene 回家 客厅"],
  ["不在家", "name_scene 不在家"],
])("interprets %s as: %s", (sentence, meaning) => expect(short(sentence)).toBe(meaning));

test.each([
  "",
  "。",
  "吊灯",
  "大门",
  "客厅",
  "关灯面板",
  "开关柜",
  "不要打开吊灯",
  "don't disarm front door",
  "打开冰箱",
  "布防",
  "别把院门打开",
  "不开院门",
  "院门开？",
  "回家?",
  "院门开了",
  "客厅关灯面板",
  "布防客厅大门",
  "客厅撤防大门",
  "disarm living room front door",
])("%j isn't a command", (sentence) => expect(short(sentence)).toBe(""));

test("interprets a command within a frame in a home with thousands of devices", () => {
  const names = (count: number, word: string) => Array.from({ length: count }, (_, place) => `${word}${place}`);
  const large = grammarOf({ ...HOME, devices: names(5000, "灯"), rooms: names(200, "房间") });
  const start = performance.now();
  for (let turn = 0; turn < 20; turn++)
    expect(large("打开房间199的灯4999").semantic![0]!.slots.at(-1)!.value).toBe("灯4999");
  expect((performance.now() - start) / 20).toBeLessThan(16);
});
