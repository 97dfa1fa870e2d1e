import { beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { home, load, moveInto, notices, send } from "../cloud/testCloud";
import { showHouse } from "../house/showHouse";

vi.mock("#app/base/debug", () => ({ debug: () => {} }));

beforeEach(() => moveInto(showHouse));

const learn = (key: number) =>
  send("红外影音红外转发器", { function: { infrared_learn_code: 0, infrared_learn_key: key } });
const result = () => notices().map(({ function: told }) => told);
const learned = () => {
  const devices = load()["roomList"].flatMap(({ deviceList }: Fields) => deviceList);
  const { stateInfo } = devices.find(({ typeName }: Fields) => typeName === "红外转发器");
  return JSON.parse(stateInfo).configuration.learnedList;
};

test("a transponder answers at once, tells later whether it has learned, and sends what it has", () => {
  const told = (infrared_learn_result: string) => [
    { infrared_learn_result, infrared_learn_key: 259, infrared_learn_code: 0 },
  ];
  const before = learned();
  learn(259);
  vi.advanceTimersByTime(7999);
  expect(result()).toEqual(told("timeout"));
  learn(259);
  home.appliances.garble();
  expect([result(), learned()]).toEqual([told("fail"), before]);

  home.appliances.press("电视", "开/关");
  learn(259);
  home.appliances.press("电视", "菜单");
  expect(result()).toEqual(told("success"));
  expect(learned()).toEqual([{ code: "0", keyList: [...before[0].keyList, 259] }]);

  home.appliances.press("电视", "静音");
  const last = () => home.appliances.states.get("电视")!["last"];
  send("红外影音红外转发器", { function: { infrared_send_code: 0, infrared_send_key: 260 } });
  expect(last()).toBe("静音");
  send("红外影音红外转发器", { function: { infrared_send_code: 0, infrared_send_key: 259 } });
  expect(last()).toBe("菜单");
});
