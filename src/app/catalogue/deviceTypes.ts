import type { AttachInfo } from "#app/base/attachInfo";
import type { TypeName } from "#app/base/DeviceType";
import type { DeviceRecord } from "#app/base/records";
import { VdeviceType } from "#app/base/VdeviceType";
import { describe, describeVirtual } from "./describe";
import { alarmKinds } from "./kinds/alarms";
import { cameraKinds } from "./kinds/cameras";
import { vFourWayCtSwitchLampObj, vGradualDimmingLampObj, vLampObj } from "./kinds/channels";
import * as cloudRemotes from "./kinds/cloudRemotes";
import { curtainKinds } from "./kinds/curtains";
import { energyKinds } from "./kinds/energy";
import { environmentKinds } from "./kinds/environment";
import { floorHeatingKinds, vheatingCentralizedControllerObj } from "./kinds/floorHeating";
import { freshAirKinds } from "./kinds/freshAir";
import { gatewayKinds } from "./kinds/gateways";
import { fermaxMonitorObj, intercomKinds, vIndoorObj } from "./kinds/intercoms";
import { lampKinds } from "./kinds/lamps";
import { smartLockObj } from "./kinds/locks";
import { musicKinds, vBackgroundMusicObj } from "./kinds/music";
import { panelKinds } from "./kinds/panels";
import { presenceKinds } from "./kinds/presence";
import * as remotes from "./kinds/remotes";
import { socketKinds } from "./kinds/sockets";
import { stemNodeKinds } from "./kinds/stemNodes";
import { powerTimeControllerObj, switchKinds } from "./kinds/switches";
import { thermostatKinds } from "./kinds/thermostats";
import { vrvKinds } from "./kinds/vrv";
import { vVRVObj } from "./kinds/vrvUnit";

/** For unknown devices: shown in the device manager, but without a card and not offered in editors. */
export const unKnowObj = describe({});
export const vUnKnowObj = describeVirtual({});

/** No device has these type names. */
type Unused = "smartLock" | "leakageProtector";

/** The descriptors by type name. If it is a list, the device's state selects the variant. */
const kinds = {
  unknown: unKnowObj,
  /** The appliance behind a converter: a lock, a door monitor or a power sequencer. */
  plcConverter: [smartLockObj, fermaxMonitorObj, powerTimeControllerObj],
  ...switchKinds,
  ...lampKinds,
  ...curtainKinds,
  ...panelKinds,
  ...stemNodeKinds,
  ...gatewayKinds,
  ...energyKinds,
  ...socketKinds,
  ...thermostatKinds,
  ...freshAirKinds,
  ...floorHeatingKinds,
  ...vrvKinds,
  ...alarmKinds,
  ...presenceKinds,
  ...environmentKinds,
  ...intercomKinds,
  ...cameraKinds,
  ...musicKinds,
  ...remotes.irBlasterKinds,
} satisfies Record<Exclude<TypeName, Unused>, AttachInfo | AttachInfo[]>;

/** The record of a device of this type. Its state has the fields of the kind's default state. */
export type RecordOf<T extends keyof typeof kinds> =
  (typeof kinds)[T] extends AttachInfo<infer State> ? DeviceRecord<State> : DeviceRecord;

export const deviceTypeObjMap: ReadonlyMap<string, AttachInfo | AttachInfo[]> = new Map(Object.entries(kinds));

const TYPES_OF_CHANNEL: [AttachInfo, (keyof typeof VdeviceType)[]][] = [
  [vLampObj, ["V_TYPE_LAMP", "V_TYPE_SWITCH", "V_TYPE_SOCKET", "V_TYPE_FLOORHEATING", "V_TYPE_EXHAUSTFAN"]],
  [
    vFourWayCtSwitchLampObj,
    [
      "V_TYPE_FOUR_WAY_CT_SWITCH_LAMP",
      "V_TYPE_FOUR_WAY_CT_SWITCH",
      "V_TYPE_FOUR_WAY_CT_SOCKET",
      "V_TYPE_FOUR_WAY_CT_FLOORHEATING",
      "V_TYPE_FOUR_WAY_CT_EXHAUSTFAN",
    ],
  ],
  [vGradualDimmingLampObj, ["V_TYPE_GRADUAL_LAMP"]],
  [vVRVObj, ["V_TYPE_VRVAIR"]],
  [vheatingCentralizedControllerObj, ["V_TYPE_HEATING_CENTRALIZED_CONTROLLER"]],
  [remotes.vAirObj, ["V_TYPE_AIR"]],
  [remotes.vTVBoxObj, ["V_TYPE_TVBOX"]],
  [remotes.vFanObj, ["V_TYPE_FAN"]],
  [remotes.vTVObj, ["V_TYPE_TV"]],
  [remotes.vInfraredCommonObj, ["V_TYPE_COMMONINFRARED"]],
  [remotes.vInfraredProjectorObj, ["V_TYPE_PROJECTOR"]],
  [cloudRemotes.vHeaterWifiObj, ["V_TYPE_HEATER_INFRARED"]],
  [cloudRemotes.vAirWifiObj, ["V_TYPE_AIR_INFRARED"]],
  [cloudRemotes.vTVWifiObj, ["V_TYPE_TV_INFRARED"]],
  [cloudRemotes.vTVBoxWifiObj, ["V_TYPE_TVBOX_INFRARED"]],
  [cloudRemotes.vFanWifiObj, ["V_TYPE_FAN_INFRARED"]],
  [cloudRemotes.vInfraredWifiCommonObj, ["V_TYPE_CUSTOM_INFRARED"]],
  [vBackgroundMusicObj, ["V_TYPE_BACKGROUND_MUSIC"]],
  [
    vIndoorObj,
    [
      "V_TYPE_INDOOR_SWITCH",
      "V_TYPE_INDOOR_SMOKE",
      "V_TYPE_INDOOR_GAS",
      "V_TYPE_INDOOR_PEOPLE",
      "V_TYPE_INDOOR_DOOR",
      "V_TYPE_INDOOR_CURTAIN",
      "V_TYPE_INDOOR_SOS",
      "V_TYPE_INDOOR_WATER",
      "V_TYPE_INDOOR_ROPE",
      "V_TYPE_INDOOR_BED",
    ],
  ],
];

/** The descriptors of virtual devices by type number, as a string. */
export const vdeviceTypeObjMap: ReadonlyMap<string, AttachInfo> = new Map(
  TYPES_OF_CHANNEL.flatMap(([info, types]) => types.map((type) => [VdeviceType[type], info])),
);
