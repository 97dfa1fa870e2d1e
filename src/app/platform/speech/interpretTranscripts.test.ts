import { expect, test } from "vitest";
import { grammarOf } from "./grammar";
import { interpretTranscripts } from "./interpretTranscripts";

const understand = grammarOf({
  scenes: ["回家", "不在家"],
  devices: ["大门", "梅花灯", "CeilingLamp", "Gate"],
  zones: ["窗"],
  rooms: ["客厅"],
});

test.each([
  [["打开没花灯", "打开梅花灯"], "打开梅花灯"],
  [["打开梅花灯", "打开没花灯"], "打开梅花灯"],
  [["会家", "回家"], "回家"],
  [["不在家", "不再家"], "不在家"],
  [["布防窗", "不防窗"], "布防窗"],
  [["turn on the sealing lamp", "turn on the ceiling lamp"], "turn on the ceiling lamp"],
  [["别把大门打开", "请把大门打开"], undefined],
  [["请把大门打开", "别把大门打开"], undefined],
  [["憋把大门打开", "请把大门打开"], undefined],
  [["不回家", "回家"], undefined],
  [["大门开？", "大门开"], undefined],
  [["don't open the gate", "do open the gate", "open the gate"], undefined],
  [["open the gate", "don't open the gate"], undefined],
  [[], undefined],
])("interprets the guesses %j as: %s", (guesses, meant) => {
  const { rc, text } = interpretTranscripts(guesses, understand);
  expect([rc === 0, text]).toEqual([meant !== undefined, meant ?? guesses[0] ?? ""]);
});
