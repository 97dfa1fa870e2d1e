import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { Home } from "../home/Home";
import type { Signal } from "./appliances";
import type { Device } from "./Device";

/** The keys that it has learned when it comes into the house, each with the key of an old remote that taught it. */
const FIRST: Record<number, [appliance: string, key: string]> = {
  4127: ["空调", "开"],
  4128: ["空调", "关"],
  258: ["电视", "开/关"],
  7001: ["投影仪", "关"],
};
export const firstKeys = Object.keys(FIRST).map(Number);

/** Who waits for the result gives up after 8 s. */
const PATIENCE = 7000;

function signalOf({ appliances }: Home, { memory }: Device, key: number): Signal | undefined {
  if (memory[key]) return memory[key];
  return FIRST[key] && appliances.signalOf(...FIRST[key]);
}

function keep({ memory, state }: Device, key: number, signal: Signal): void {
  memory[key] = signal;
  const [first = { code: "0" }, ...others] = recordsIn(state.configuration["learnedList"]);
  const keyList = [...new Set([...(first["keyList"] ?? []), key])];
  state.configuration = { ...state.configuration, learnedList: [{ ...first, keyList }, ...others] };
}

/** A transponder behind a gateway sends what it has learned, and learns. */
export function transpond(home: Home, device: Device, orders: Fields): void {
  const { infrared_send_key: sent, infrared_learn_key: learned, infrared_learn_code = 0 } = orders;
  const signal = sent !== undefined && signalOf(home, device, Number(sent));
  if (signal) home.appliances.hear(signal);
  if (learned === undefined) return;
  home.appliances.learn(home, PATIENCE, (infrared_learn_result, heard) => {
    if (heard) keep(device, Number(learned), heard);
    const result = { infrared_learn_result, infrared_learn_key: learned, infrared_learn_code };
    if (home.isReachable(device)) home.report(device, { function: result });
  });
}
