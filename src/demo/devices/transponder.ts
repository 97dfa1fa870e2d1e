import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { Home } from "../home/Home";
import type { Signal } from "./appliances";
import type { Device } from "./Device";
import { transponderKeys } from "./transponderKeys";

/** Shorter than the app's timeout of 8 s. */
const LEARNING_TIMEOUT_MS = 7000;

/** Returns the signal of a learned key. Keys that no phone has taught are in `transponderKeys`. */
function signalOf({ appliances }: Home, { memory, state }: Device, key: number): Signal | undefined {
  if (memory[key]) return memory[key];
  const [entry] = recordsIn(state.configuration["learnedList"]);
  const oldButton = entry?.["keyList"].includes(key) ? transponderKeys.get(key) : undefined;
  return oldButton && appliances.signalOf(...oldButton);
}

function saveKey({ memory, state }: Device, key: number, signal: Signal): void {
  memory[key] = signal;
  const [first = { code: "0" }, ...others] = recordsIn(state.configuration["learnedList"]);
  const keyList = [...new Set([...(first["keyList"] ?? []), key])];
  state.configuration = { ...state.configuration, learnedList: [{ ...first, keyList }, ...others] };
}

/** Sends and learns keys, for an IR blaster behind a gateway. */
export function handleIrCommand(home: Home, device: Device, command: Fields): void {
  const { infrared_send_key: sent, infrared_learn_key: learned, infrared_learn_code = 0 } = command;
  const signal = sent !== undefined && signalOf(home, device, Number(sent));
  if (signal) home.appliances.receive(signal);
  if (learned === undefined) return;
  home.appliances.learn(home, LEARNING_TIMEOUT_MS, (infrared_learn_result, learnedSignal) => {
    if (learnedSignal) saveKey(device, Number(learned), learnedSignal);
    const result = { infrared_learn_result, infrared_learn_key: learned, infrared_learn_code };
    if (home.isReachable(device)) home.report(device, { function: result });
  });
}
