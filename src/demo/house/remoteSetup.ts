import type { VdeviceRecord } from "#app/base/records";
import {
  CONTROL_LEARNED,
  CONTROL_MATCHED,
  CONTROL_NONE,
  REMOTE_CATEGORY_AIR,
  REMOTE_CATEGORY_BOX,
} from "#app/catalogue/SocketRemoteData";
import { customLayout } from "../cloud/taughtKeys";
import { applianceKinds } from "../devices/appliances";
import { channels } from "../devices/channels";
import type { KindName } from "../devices/deviceKinds";
import { transponderKeys } from "../devices/transponderKeys";
import type { PlannedDevice } from "./HousePlan";

/** A remote that uses the code set of an appliance. */
const matched = (category: string, appliance: string) => ({
  controlType: CONTROL_MATCHED,
  category,
  remoteIndexId: applianceKinds[appliance].set,
});

const held: Partial<VdeviceRecord>[] = [
  matched(REMOTE_CATEGORY_AIR, "空调"),
  { controlType: CONTROL_LEARNED },
  { controlType: CONTROL_LEARNED },
  matched(REMOTE_CATEGORY_BOX, "机顶盒"),
  { controlType: CONTROL_NONE },
  { controlType: CONTROL_LEARNED, layout: customLayout },
];

const onTransponder = channels(
  ["卧室空调", "V_TYPE_AIR_INFRARED"],
  ["热水器", "V_TYPE_HEATER_INFRARED"],
  ["卧室电视", "V_TYPE_TV_INFRARED"],
  ["卧室机顶盒", "V_TYPE_TVBOX_INFRARED"],
  ["卧室风扇", "V_TYPE_FAN_INFRARED"],
  ["自定义遥控", "V_TYPE_CUSTOM_INFRARED"],
).map((remote, index) => ({ ...remote, ...held[index] }));

const onSocket = channels(["空调", "V_TYPE_AIR_INFRARED"]).map((remote) => ({ ...remote, ...held[0] }));

/** Remotes that users have set up. New devices have none. */
export const remoteSetup = {
  infraredTransponder: { configuration: { learnedList: [{ code: "0", keyList: [...transponderKeys.keys()] }] } },
  infraredTransponderWifi: { channels: onTransponder },
  socketWiFi16A: { channels: onSocket },
  socketBle16A: { channels: onSocket },
} satisfies Partial<Record<KindName, Partial<PlannedDevice>>>;
