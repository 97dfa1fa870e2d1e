import { beforeEach, expect, test, vi } from "vitest";
import {
  CHANNEL_BOX_KEYPAD,
  CHANNEL_FAN_KEYPAD,
  CHANNEL_TV_KEYPAD,
  COMMON_KEYPAD,
  PROJECTOR_KEYPAD,
} from "#app/automation/remote/keypads";
import type { Fields } from "#app/base/records";
import { createTestHouse, home, loadHouse, sendCommand, takeNotices } from "../cloud/testCloud";
import { showcaseHouse } from "../house/showcaseHouse";
import { keypadKeys } from "./appliances";
import { transponderKeys } from "./transponderKeys";

vi.mock(import("#app/base/debug"), () => ({ debug: () => {} }));

beforeEach(() => createTestHouse(showcaseHouse));

const learn = (key: number) =>
  sendCommand("红外影音红外转发器", { function: { infrared_learn_code: 0, infrared_learn_key: key } });
const result = () => takeNotices().map(({ function: told }) => told);
const learned = () => {
  const devices = loadHouse()["roomList"].flatMap(({ deviceList }: Fields) => deviceList);
  const { stateInfo } = devices.find(({ typeName }: Fields) => typeName === "红外转发器");
  return JSON.parse(stateInfo).configuration.learnedList;
};

test("an IR blaster replies immediately, reports later whether it has learned a key, and sends only learned keys", () => {
  const told = (infrared_learn_result: string) => [
    { infrared_learn_result, infrared_learn_key: 263, infrared_learn_code: 0 },
  ];
  const before = learned();
  learn(263);
  vi.advanceTimersByTime(7999);
  expect(result()).toEqual(told("timeout"));
  learn(263);
  home.appliances.garble();
  expect([result(), learned()]).toEqual([told("fail"), before]);

  home.appliances.press("电视", "开/关");
  learn(263);
  home.appliances.press("电视", "上");
  expect(result()).toEqual(told("success"));
  expect(learned()).toEqual([{ code: "0", keyList: [...before[0].keyList, 263] }]);

  home.appliances.press("电视", "静音");
  const last = () => home.appliances.states.get("电视")!["last"];
  sendCommand("红外影音红外转发器", { function: { infrared_send_code: 0, infrared_send_key: 264 } });
  expect(last()).toBe("静音");
  sendCommand("红外影音红外转发器", { function: { infrared_send_code: 0, infrared_send_key: 263 } });
  expect(last()).toBe("上");
});

test("all but two buttons of each remote are learned, and each sends a signal of an old remote", () => {
  const codes = [CHANNEL_TV_KEYPAD, CHANNEL_BOX_KEYPAD, CHANNEL_FAN_KEYPAD, COMMON_KEYPAD, PROJECTOR_KEYPAD].map(
    (keypad) => keypadKeys(keypad).map(({ key }) => key),
  );
  const airCodes = Array.from({ length: 34 }, (_, index) => 4097 + index);
  const [{ keyList }] = learned();
  for (const buttons of [...codes, airCodes])
    expect(buttons.filter((button) => !keyList.includes(button))).toHaveLength(2);
  for (const oldButton of transponderKeys.values()) expect(home.appliances.signalOf(...oldButton)).toBeDefined();
  sendCommand("红外影音红外转发器", { function: { infrared_send_code: 0, infrared_send_key: 4105 } });
  expect(home.appliances.states.get("空调")).toMatchObject({ acPower: 0, acMode: 0, acTemp: 8 });
});
