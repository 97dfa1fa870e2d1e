import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";
import type { ReportRule } from "#app/base/attachInfo";
import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, DeviceReport, Fields, StateInfo } from "#app/base/records";
import { looselyEqual } from "#app/model/DataOperationTool";
import { mergeEntries } from "#app/model/vrvStatus";
import { merge, upsert } from "./merge";

/** Merges a report into a device's state. */
type Rule = (state: StateInfo, report: DeviceReport, device: DeviceRecord) => void;

const mergeAll: Rule = (state, { function: fn, configuration, alarm }) => {
  state.function = merge(state.function, fn);
  state.configuration = merge(state.configuration, configuration);
  if (alarm) state.alarm = merge(state.alarm, alarm);
};

/** The rule for all kinds of devices without a separate rule. */
export const defaultStateRule: Rule = (state, report, device) => {
  const frozen = report.function?.["minuteFreezeData"];
  if (frozen === undefined || !device.attachInfo?.socket?.isWifi) mergeAll(state, report, device);
  // This socket reports a list of readings, one per minute: only the last one is used.
  else mergeAll(state, { ...report, function: recordsIn(frozen).at(-1) }, device);
};

const infraredForwarder: Rule = (state, { function: fn }) => {
  const { infrared_learn_code: code, infrared_learn_key: key, infrared_learn_result: result } = fn ?? {};
  if (code !== undefined && key !== undefined && result === "success") {
    const learned = recordsIn(state.configuration["learnedList"]);
    state.configuration["learnedList"] = learned.length
      ? learned.map((entry) => {
          const keys: unknown[] = [entry["keyList"] ?? []].flat();
          const isNew = looselyEqual(entry["code"], code) && !keys.some((other) => looselyEqual(other, key));
          return isNew ? { ...entry, keyList: [...keys, key] } : entry;
        })
      : [{ code: String(code), keyList: [key] }];
  }
  state.function = merge(state.function, fn);
};

const putConfiguration = (state: StateInfo, configuration: Fields | undefined, key: string): void => {
  if (!configuration) return;
  const list = upsert(recordsIn(state.configuration["configList"]), configuration, key);
  state.configuration = { ...state.configuration, configList: list };
};

const leakageProtector: Rule = (state, { function: fn, configuration }) => {
  if (fn && Object.keys(state.function).length === 0) {
    state.function = fn;
  } else if (fn) {
    const { over_protected, current_slavenode_num, channel_collection } = fn;
    if (over_protected !== undefined) state.function["over_protected"] = over_protected;
    if (current_slavenode_num !== undefined) state.function["current_slavenode_num"] = current_slavenode_num;
    let channels = recordsIn(state.function["channel_collection"]);
    for (const channel of recordsIn(channel_collection)) {
      const stored = channels.find(({ ch }) => looselyEqual(ch, channel["ch"]));
      // Reports of the switch state lack the name that the user gave the channel.
      if (stored && "switch_ch1" in channel) channel["alias"] = stored["alias"];
      channels = upsert(channels, channel, "ch");
    }
    if (channels.length) state.function["channel_collection"] = channels;
  }
  putConfiguration(state, configuration, "ch");
};

/** A stem node reports the settings of one button at a time. */
const stemNode: Rule = (state, { configuration }) => putConfiguration(state, configuration, "button_id");

const vrvController: Rule = (state, { function: fn, configuration }) => {
  if ("alias" in state) return;
  const reported = recordsIn(fn?.["slave_status"]);
  if (reported.length) {
    state.function["slave_status"] = mergeEntries(recordsIn(state.function["slave_status"]), reported);
  }
  state.configuration = merge(state.configuration, configuration);
};

const SEQUENCE_POWER = "sequence_power_u930s";

const plcConverter: Rule = (state, { function: fn }) => {
  if (!fn) return;
  if (state.function["slaveDevice"] === SEQUENCE_POWER) {
    state.function = { ...fn, slaveDevice: SEQUENCE_POWER };
    return;
  }
  state.function = merge(state.function, fn);
  const { user_no } = fn;
  if (user_no === undefined) return;
  const users = recordsIn(state.function["user_no_list"]);
  const isKnown = users.some((user) => looselyEqual(user["user_no"], user_no));
  state.function["user_no_list"] = isKnown ? users : [...users, { user_no }];
};

const fourWayCtSwitch: Rule = (state, { function: fn }) => {
  for (const { channel, switch: isOn } of recordsIn(fn?.["channel_collection"])) {
    for (const stored of recordsIn(state.function["channel_collection"])) {
      if (looselyEqual(stored["channel"], channel)) stored["switch"] = isOn;
    }
  }
};

const sceneTouchPanel: Rule = (state, { configuration }) => {
  if (!configuration) return;
  const stored = state.configuration["configlist"];
  const [entry] = recordsIn(configuration["configlist"]);
  if (Object.keys(state.configuration).length === 0) state.configuration = configuration;
  else if (stored && entry) state.configuration["configlist"] = upsert(recordsIn(stored), entry, "channel");
};

const unchanged: Rule = () => {};

const RULES: Record<ReportRule, Rule> = {
  fourWayCtSwitch,
  infraredForwarder,
  motionSensor: mergeAll,
  plcConverter,
  sceneTouchPanel,
  stemNode,
  unchanged,
  vrvController,
};

/** Rules for some models only. */
const MODELS: [codes: ReadonlySet<string>, rule: Rule][] = [
  [appDeviceSn.SceneTouchPanelTypeCodeArray, sceneTouchPanel],
  [appDeviceSn.leakageProtectorArray, leakageProtector],
];

/** Returns the separate rule for a device, `undefined` if there is none. */
export const stateRuleOf = ({ sn, attachInfo }: DeviceRecord): Rule | undefined =>
  attachInfo?.reportRule ? RULES[attachInfo.reportRule] : MODELS.find(([codes]) => codes.has(typeCodeOf(sn)))?.[1];
