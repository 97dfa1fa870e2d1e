import { emit } from "#app/base/events";
import type { Fields, TopicMessage } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { copyReceivedFields } from "#app/model/copyReceivedFields";
import { descriptorOf } from "#app/model/modelLoading";
import { notifyRecordChanged } from "#app/model/recordChanges";
import {
  deleteGatewayWithObject,
  deleteIndoorWithObject,
  saveGatewayWithObject,
  saveIndoorWithObject,
} from "#app/model/sqlCache";
import { mqttsSubscribe } from "../broker";
import { sendKeepAlivePacket } from "../intercom/stationConnection";
import { fetchVdevices, refreshVdevices } from "./vdevices";

const BINDINGS = {
  gateway: { map: "gatewayMap", keyPrefix: "g", save: saveGatewayWithObject, deleteFromCache: deleteGatewayWithObject },
  indoorStation: {
    map: "intercomMap",
    keyPrefix: "d",
    save: saveIndoorWithObject,
    deleteFromCache: deleteIndoorWithObject,
  },
} as const;

/**
 * Removes a gateway's devices and channels, and the channels of these devices, or an indoor station's alarm inputs. The
 * lists that show them listen to "device".
 */
function removeDependents(gatewayKey: string, message: TopicMessage): void {
  for (const [key, vdevice] of AppData.vDeviceMap) {
    const master = vdevice.masterDeviceKey;
    if (master !== gatewayKey && AppData.deviceMap.get(master)?.gatewayDeviceKey !== gatewayKey) continue;
    AppData.vDeviceMap.delete(key);
    notifyRecordChanged(`v:${key}`);
  }
  for (const [key, device] of AppData.deviceMap) {
    if (device.gatewayDeviceKey !== gatewayKey) continue;
    AppData.deviceMap.delete(key);
    notifyRecordChanged(`d:${key}`);
  }
  emit("device", message);
}

/** Handles a gateway or indoor station that was bound, unbound or renamed. Its serial number shows which it is. */
export function syncBinding({ cmd, data }: Fields, message: TopicMessage): void {
  const { boundAs, lacksChannels } = descriptorOf(data["sn"]);
  if (!boundAs) return;
  const kind = BINDINGS[boundAs];
  if (boundAs === "indoorStation") sendKeepAlivePacket();
  const key = String(data["deviceKey"]);
  const map = AppData[kind.map];
  const known = map.get(key);
  if (cmd === "gatewayUnbinding") {
    map.delete(key);
    if (known) removeDependents(key, message);
    kind.deleteFromCache({ deviceKey: key });
  } else if (cmd === "updateGateway") {
    if (known) known.alias = data["alias"];
    kind.save(data as never);
  } else {
    // Updates an existing record instead of replacing it, because its channels refer to it.
    const record = copyReceivedFields(known ?? { deviceKey: key }, data);
    map.set(key, record);
    mqttsSubscribe(key, "+");
    emit("deviceAdd", record);
    if (boundAs === "indoorStation" && data["vdeviceList"]) refreshVdevices(key);
    if (lacksChannels) fetchVdevices(key);
    kind.save(record);
  }
  notifyRecordChanged(`${kind.keyPrefix}:${key}`);
}

/** Stores what an indoor station does when the family leaves or comes home. */
export function setIndoorScenes({ data }: Fields): void {
  const station = AppData.intercomMap.get(String(data["deviceKey"]));
  if (!station) return;
  station.leaveHome = data["leaveHome"];
  station.goHome = data["goHome"];
  station.leaveDefence = data["leaveDefence"];
  station.goDefence = data["goDefence"];
  notifyRecordChanged(`d:${station.deviceKey}`);
}
