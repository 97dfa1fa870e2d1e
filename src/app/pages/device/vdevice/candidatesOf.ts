import { DeviceType } from "../../../base/DeviceType";
import type { Id } from "../../../base/records";
import { VdeviceType } from "../../../base/VdeviceType";
import { getInfraredTransponderObj } from "../../../catalogue/DataConvertCenter";
import { appText } from "../../../translation/appText";
import type { VirtualConfigRow } from "./VirtualConfigRow";

type Named = Pick<VirtualConfigRow, "alias" | "type">;
type Make = (channel: number) => Named;

const numbered =
  (before: string, type: string, after = ""): Make =>
  (channel) => ({ alias: appText(before) + channel + (after && appText(after)), type: Number(type) });

/** The zones of an indoor unit; the first has the type number that follows that of its switch. */
const ZONES = ["烟感", "燃气", "红外", "门磁", "窗磁", "紧急按钮", "水浸", "紧急绳索"];
const zone: Make = (channel) => ({
  alias: appText(ZONES[channel - 1]!),
  type: Number(VdeviceType.V_TYPE_INDOOR_SWITCH) + channel,
});

/** Masters whose channels are what they are. Any other one switches loads. */
const FIXED: Record<string, Make> = {
  [DeviceType.TYPE_INFRARED_TRANSPONDER]: (channel) => getInfraredTransponderObj(channel, undefined),
  [DeviceType.TYPE_FLOOR_HEATING_CENTRALIZED_CONTROL]: numbered(
    "地暖",
    VdeviceType.V_TYPE_HEATING_CENTRALIZED_CONTROLLER,
    "路",
  ),
  [DeviceType.TYPE_GRADUAL_DIMMING_LAMP]: numbered("调光灯", VdeviceType.V_TYPE_GRADUAL_LAMP, "路"),
  [DeviceType.TYPE_INTERCOM_DNAKE]: zone,
};

const lamp = numbered("灯", VdeviceType.V_TYPE_LAMP);
const listedLamp = numbered("灯", VdeviceType.V_TYPE_FOUR_WAY_CT_SWITCH_LAMP);

/** Whether the user says what a channel of this kind of master drives. */
export const isSwitch = (deviceType = ""): boolean => !(deviceType in FIXED);

/** The channels of a master that no row stands for yet, ready to be added. */
export function candidatesOf(
  deviceType: string | undefined,
  maxNumber: number,
  roomId: Id | undefined,
  rows: VirtualConfigRow[],
): VirtualConfigRow[] {
  const make = FIXED[deviceType ?? ""] ?? (deviceType === DeviceType.TYPE_FOUR_WAY_SWITCH_CT ? listedLamp : lamp);
  const count = make === zone ? ZONES.length : maxNumber;
  const taken = new Set(rows.map(({ channel }) => Number(channel)));
  return Array.from({ length: count }, (_, index) => index + 1)
    .filter((channel) => !taken.has(channel))
    .map((channel) => {
      const { alias, type } = make(channel);
      return { channel, alias, type, roomId: roomId ? Number(roomId) : undefined, commonFlag: 1 };
    });
}
