import { isRecord, parseRecord } from "#app/base/parseJson";
import type { DeviceRecord, Fields, HomeRecord, StateInfo } from "#app/base/records";
import { masterOf } from "./masterOf";

const parsed = new WeakMap<object, { text: string | undefined; state: StateInfo }>();

const fields = (value: unknown): Fields => (isRecord(value) ? value : {});

/** Parses a `stateInfo` text. `function` and `configuration` always exist, and are empty if the text is invalid. */
export function parseState(text: string | undefined): StateInfo {
  const state = parseRecord(text) ?? {};
  return { ...state, function: fields(state["function"]), configuration: fields(state["configuration"]) };
}

/**
 * Returns a record's state, for a virtual device its master's. Callers must not change it, because it is cached. It
 * contains at least the fields of the kind's default state, but some devices report numbers as strings.
 */
export function stateOf<State extends Fields>(record: HomeRecord | DeviceRecord<State>): StateInfo<State> {
  const holder = masterOf(record);
  const text = "stateInfo" in holder ? holder.stateInfo : undefined;
  let entry = parsed.get(holder);
  if (!entry || entry.text !== text) {
    entry = { text, state: parseState(text) };
    parsed.set(holder, entry);
  }
  return entry.state as StateInfo<State>;
}

/** Changes a record's state. `change` modifies the state that it receives. */
export function changeState(record: DeviceRecord, change: (state: StateInfo) => void): void {
  const state = parseState(record.stateInfo);
  change(state);
  const text = JSON.stringify(state);
  record.stateInfo = text;
  parsed.set(record, { text, state });
}
