import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";
import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { Device } from "./Device";
import type { DeviceKind } from "./DeviceKind";
import type { KeyAction, KeyPress } from "./KeyPress";
import { upsertAll } from "./upsertAll";

/** Panels that report only the key that was written. */
const partialReporters = new Set<string>([
  ...appDeviceSn.SceneTouchPanelTypeCodeArray,
  ...appDeviceSn.OneSagacityTouchPanelTypeCodeArray,
  ...appDeviceSn.TwoSagacityTouchPanelTypeCodeArray,
  ...appDeviceSn.ThreeSagacityTouchPanelTypeCodeArray,
  ...appDeviceSn.FourSagacityTouchPanelTypeCodeArray,
]);

/** A key without a device or scene is reported. An unconfigured key toggles the lamp on its channel, if any. */
function press({ record, state }: Device, { key }: KeyPress): KeyAction | undefined {
  const bound = recordsIn(state.configuration["configlist"]).filter(({ channel }) => sameId(channel, key));
  const [first] = bound;
  if (!first)
    return `switch_ch${key}` in state.function
      ? { toggles: [{ deviceKey: record.deviceKey, channel: key }] }
      : undefined;
  if (first["scene_mode_ctrl_collection"]) return { actions: recordsIn(first["scene_mode_ctrl_collection"]) };
  if (!first["slave_deviceKey"]) return { report: { channel: key } };
  return {
    toggles: bound.map(({ slave_deviceKey: deviceKey, slave_channel: channel }) => ({
      deviceKey,
      channel,
      track: channel,
    })),
  };
}

/** Keys whose whole list is written in one command. */
export const listedKeys = { configuration: { configlist: [] }, press } satisfies Partial<DeviceKind>;

/** Keys that are written one by one. */
export const touchKeys = {
  ...listedKeys,
  configure: (given: Fields, { record, state }: Device) => ({
    configuration:
      given["configlist"] && !partialReporters.has(typeCodeOf(record.sn))
        ? { ...given, configlist: upsertAll(state.configuration["configlist"], given["configlist"], "channel") }
        : given,
  }),
  mergeConfiguration: (stored: Fields, changes: Fields) => ({
    ...stored,
    ...changes,
    configlist: upsertAll(stored["configlist"], changes["configlist"], "channel"),
  }),
} satisfies Partial<DeviceKind>;
