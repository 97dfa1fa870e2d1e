import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { Device } from "./Device";
import type { DeviceKind } from "./DeviceKind";
import type { KeyAction, KeyPress } from "./KeyPress";
import { keyActionByControls } from "./keyActionByControls";
import { upsertAll } from "./upsertAll";

const CHANNELS = 4;
const REPORT = 2;

/** By signal type of a dry contact: the state in which a sensor is triggered, or `undefined` for switches. */
const TRIGGERED: Record<number, number | undefined> = { 1: undefined, 2: undefined, 3: 2, 4: 1 };

/** Four inputs that are configured and reported one at a time. */
export const stemNodeInputs = {
  configuration: { configList: [] },
  mergeConfiguration: (stored: Fields, key: Fields) => ({
    ...stored,
    configList: upsertAll(stored["configList"], [key], "button_id"),
  }),
  press({ state: { configuration } }: Device, { key, state = 1 }: KeyPress): KeyAction | undefined {
    const input = recordsIn(configuration["configList"]).find(({ button_id }) => sameId(button_id, key));
    const isSensor = input && sameId(input["button_mode"], REPORT);
    return isSensor ? { report: { button_id: key, state } } : keyActionByControls(input);
  },
} satisfies Partial<DeviceKind>;

const inputOf = (configuration: Fields, key: number) =>
  recordsIn(configuration["configList"]).find(({ channel_id }) => sameId(channel_id, key));

function setState(stored: Fields, command: Fields): Fields | undefined {
  const { channel_id, channel_name, channel_signal_type, virtual_channel_id, ...deed } = command;
  const isValid = channel_id >= 1 && channel_id <= CHANNELS && channel_signal_type in TRIGGERED && virtual_channel_id;
  if (!isValid) return undefined;
  const old = inputOf(stored, channel_id);
  // The states of another signal type are no longer valid.
  const states = sameId(old?.["channel_signal_type"], channel_signal_type) ? old!["virtualChannelList"] : [];
  const virtualChannelList = upsertAll(states, [{ virtual_channel_id, ...deed }], "virtual_channel_id");
  const input = { channel_id, channel_name, channel_signal_type, virtualChannelList };
  return { configList: upsertAll(stored["configList"], [input], "channel_id") };
}

/** Clears some states of an input, or the whole input. */
function clear(stored: Fields, { channel_id, virtual_channel_ids }: Fields): Fields | undefined {
  const old = inputOf(stored, channel_id);
  if (!old) return undefined;
  if (!virtual_channel_ids) return { configList: recordsIn(stored["configList"]).filter((input) => input !== old) };
  const cleared = recordsIn(virtual_channel_ids);
  const isLeft = (state: Fields) =>
    !cleared.some(({ virtual_channel_id }) => sameId(virtual_channel_id, state["virtual_channel_id"]));
  const input = { ...old, virtualChannelList: recordsIn(old["virtualChannelList"]).filter(isLeft) };
  return { configList: upsertAll(stored["configList"], [input], "channel_id") };
}

/** Four inputs with a scene for each state. Sensors also report whether they are triggered. */
export const dryContactInputs = {
  configuration: { configList: [] },
  setUp: {
    request: "CONFIGURATION_MULTIFUNCTION_PANEL",
    change(stored: Fields, { channel_operation, ...command }: Fields) {
      if (channel_operation === "config") return setState(stored, command);
      return channel_operation === "clear" ? clear(stored, command) : undefined;
    },
  },
  press({ state: { configuration } }: Device, { key, state = 1 }: KeyPress): KeyAction | undefined {
    const input = inputOf(configuration, key);
    if (!input) return undefined;
    const states = recordsIn(input["virtualChannelList"]);
    const now = states.find(({ virtual_channel_id }) => sameId(virtual_channel_id, state));
    const triggered = TRIGGERED[input["channel_signal_type"]];
    return {
      actions: recordsIn(now?.["scene_mode_ctrl_collection"]),
      ...(triggered && { report: { channel_id: key, channel_state: Number(state === triggered) } }),
    };
  },
} satisfies Partial<DeviceKind>;
