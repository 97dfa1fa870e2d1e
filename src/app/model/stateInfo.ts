import { isRecord, parseRecord } from "#app/base/parseJson";
import type { DeviceRecord, Fields, HomeRecord, StateInfo } from "#app/base/records";
import { masterOf } from "./masterOf";

const parsed = new WeakMap<object, { text: string | undefined; state: StateInfo }>();

const fields = (value: unknown): Fields => (isRecord(value) ? value : {});

/** The state that a `stateInfo` text holds, `function` and `configuration` always there; a text that doesn't parse counts as none. */
export function parseState(text: string | undefined): StateInfo {
  const state = parseRecord(text) ?? {};
  return { ...state, function: fields(state["function"]), configuration: fields(state["configuration"]) };
}

/** The state of a record, for a virtual device its master's. To be read only; parsed once a text. */
export function stateOf(record: HomeRecord): StateInfo {
  const holder = masterOf(record);
  const text = "stateInfo" in holder ? holder.stateInfo : undefined;
  let entry = parsed.get(holder);
  if (!entry || entry.text !== text) {
    entry = { text, state: parseState(text) };
    parsed.set(holder, entry);
  }
  return entry.state;
}

/** Writes a new state; `change` may alter the one it gets. */
export function changeState(record: DeviceRecord, change: (state: StateInfo) => void): void {
  const state = parseState(record.stateInfo);
  change(state);
  const text = JSON.stringify(state);
  record.stateInfo = text;
  parsed.set(record, { text, state });
}
