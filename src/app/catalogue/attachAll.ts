import { DeviceType } from "#app/base/DeviceType";
import { EmittertType } from "#app/base/EmittertType";
import { addListener, emit } from "#app/base/events";
import { parseRecord } from "#app/base/parseJson";
import type { DeviceRecord, Id, MeterRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { addAttachInfo, addAttachInfoMeter, addDeviceState } from "./attachDevice";
import { addVdeviceAttachInfo, addvDeviceState } from "./attachVdevice";
import { addAttachInfoToRoom, addAttachInfoToRooms, keepRoomPhoto } from "./roomPicture";

/** Type names of meters by their `type`. Other records never have these numbers there. */
const METER_TYPES = new Map<string, string>([
  ["0", DeviceType.TYPE_GUIDEWAY_AMMETER],
  ["1", DeviceType.TYPE_ELEC_METER],
  ["2", DeviceType.TYPE_COLLECTORMETER],
]);
const meterType = (type: Id | undefined): string | undefined => METER_TYPES.get(String(type));

function attachVdevices(): void {
  for (const vdevice of AppData.vDeviceMap.values()) {
    addVdeviceAttachInfo(vdevice);
    addvDeviceState(vdevice);
  }
}

let listening = false;

/** Also adds descriptors to records that notices bring, until the page closes. */
function listen(): void {
  if (listening) return;
  listening = true;

  addListener(EmittertType.DEVICE_ADD, (record) => {
    const typeName = meterType((record as MeterRecord).type);
    if (typeName) addAttachInfoMeter(record as MeterRecord, typeName);
    else {
      addAttachInfo(record as DeviceRecord);
      addDeviceState(record as DeviceRecord);
    }
  });

  addListener(EmittertType.VDEVIC_CHANGE, attachVdevices);

  addListener("room", (message) => {
    const notice = parseRecord(message?.data);
    const roomId = notice?.["data"]?.roomId;
    if (roomId === undefined) return;
    if (notice!["cmd"] === "delRoomNew") return keepRoomPhoto(roomId);
    const room = AppData.roomMap.get(String(roomId));
    // The stored photo may be another one, and is read after the lists have rendered.
    if (room) addAttachInfoToRoom(room, () => emit("room"));
  });
}

/**
 * Adds descriptors to all records except devices: the last step of loading a home. Devices already have theirs, and
 * virtual devices are linked to their masters.
 */
export function addAttachInfos(): void {
  attachVdevices();
  for (const gateway of AppData.gatewayMap.values()) addAttachInfo(gateway);
  for (const intercom of AppData.intercomMap.values()) addAttachInfo(intercom);

  const rooms = [...AppData.roomMap.values()];
  // Photos that aren't cached yet are read after the lists have rendered: one event notifies the lists when all are ready.
  if (rooms.length > 0) addAttachInfoToRooms(rooms, () => emit("room"));

  for (const meter of AppData.meterMap.values()) {
    const typeName = meterType(meter.type);
    if (typeName) addAttachInfoMeter(meter, typeName);
  }
  listen();
}
