import type { Id } from "#app/base/records";
import { VdeviceType } from "#app/base/VdeviceType";
import { appText } from "#app/translation/appText";

/** Inverts a table of icons and the type numbers that they are for. */
const byType = (pictures: Record<string, string>): Map<string, string> =>
  new Map(Object.entries(pictures).flatMap(([picture, types]) => types.split(" ").map((type) => [type, picture])));

export const pictureOfType: ReadonlyMap<string, string> = byType({
  switch_on: "1 32 50 56",
  v_on_air: "3 61 67",
  v_on_box: "4 63",
  v_on_fan: "7 64",
  v_on_tv: "11 62",
  d_common_body_infrared: "19 65",
  d_online_vrv: "23",
  d_on_floor_heating_centralized_controller_vr: "24 43 46 59",
  v_on_projector: "36",
  d_on_light_bright: "40",
  switch: "41 44",
  socket: "42 45",
  radioStation: "47",
  exhaustFan: "48 49",
  smoke_lot: "51",
  gas_heiman: "52",
  d_online_body_infrared: "53",
  d_online_magnetic_door: "54 55",
  water_sh_w1: "57 58",
  heater: "60 66",
});

/** Returns the default icon of a virtual device by its type number. */
export const getVirtualImage = (type: Id | undefined): string => pictureOfType.get(String(type)) ?? "switch_on";

const pictureOfAlarmInput = byType({
  switch_on: "50 58 59",
  smoke_lot: "51",
  gas_heiman: "52",
  d_online_body_infrared: "53",
  d_online_magnetic_door: "54 55",
  sos: "56",
  water_sh_w1: "57",
});

/** Returns the icon for an alarm input of an indoor station by its type number. */
export const indoorIcon = (type: Id | undefined): string => pictureOfAlarmInput.get(String(type)) ?? "unknown_device";

/** Fields of a new virtual device of an IR blaster. */
export interface InfraredVdeviceTemplate {
  channel: number;
  alias: string;
  type: number;
  roomId: Id | undefined;
  commonFlag: 1;
}

/** Names and types of the six channels of a gateway's IR blaster. */
const TRANSPONDER: Record<number, [alias: string, type: string]> = {
  1: ["空调", VdeviceType.V_TYPE_AIR],
  2: ["电视", VdeviceType.V_TYPE_TV],
  3: ["机顶盒", VdeviceType.V_TYPE_TVBOX],
  4: ["风扇", VdeviceType.V_TYPE_FAN],
  5: ["普通红外", VdeviceType.V_TYPE_COMMONINFRARED],
  6: ["投影仪", VdeviceType.V_TYPE_PROJECTOR],
};

export function getInfraredTransponderObj(channel: number, roomId: Id | undefined): InfraredVdeviceTemplate {
  const [alias, type] = TRANSPONDER[channel] ?? ["未知设备", VdeviceType.V_TYPE_LAMP];
  return { channel, alias: appText(alias).trim(), type: Number(type), roomId, commonFlag: 1 };
}
