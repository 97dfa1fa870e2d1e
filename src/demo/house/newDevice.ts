import type { DeviceRecord, Fields, Id, VdeviceRecord } from "#app/base/records";
import { WiFiDeviceTopicKey } from "#app/base/WiFiDeviceTopicKey";
import { CONTROL_LEARNED } from "#app/catalogue/SocketRemoteData";
import { saveLearnedKeys } from "../cloud/learnedKeys";
import { taughtKeys } from "../cloud/taughtKeys";
import { Device } from "../devices/Device";
import { deviceKinds, type KindName } from "../devices/deviceKinds";
import { ElectricalLoad } from "../devices/ElectricalLoad";
import { typeCodes } from "../devices/typeCodes";
import { inLanguage } from "../language/inLanguage";

interface Setup {
  /** The fields that differ from the state of the kind. */
  state?: Fields;
  configuration?: Fields;
  version?: string;
  /** Start of the serial number, which identifies the model. Defaults to the first model of the kind. */
  code?: string;
  /** The virtual devices on the first channels, by name or with other fields. Defaults to those of the kind. */
  channels?: (string | Partial<VdeviceRecord>)[];
  /** The room of the channels, if the device itself is in no room. */
  roomId?: Id;
  /** Installation time (ms). Defaults to `METERING_START`. */
  since?: number;
}

/** Keys with letters are read as hexadecimal numbers. */
const numberOf = (deviceKey: string): number => Number.parseInt(deviceKey, /^\d+$/.test(deviceKey) ? 10 : 16);

const SERIAL_LENGTH = 24;

/** Other vendors number their devices by the key. A camera's key already contains the type code. */
export function serialNumber(code: string, deviceKey: string): string {
  if (/^\d+$/.test(code)) return code + String(numberOf(deviceKey)).padStart(SERIAL_LENGTH - code.length, "0");
  return deviceKey.startsWith(code) ? deviceKey : code + deviceKey;
}

/** Creates a device, gateway or indoor station. `own` contains fields of its record that the kind doesn't specify. */
export function newDevice(name: KindName, deviceKey: string, own: Partial<DeviceRecord>, setup: Setup = {}): Device {
  const kind = inLanguage(deviceKinds[name]);
  const {
    state,
    configuration,
    version = "1.2.0",
    code = typeCodes.get(name)!,
    channels = kind.channels ?? [],
    roomId = own.roomId,
  } = setup;
  const vdeviceList = channels.map((given, index): VdeviceRecord => {
    const channel = { ...kind.channels?.[index], ...(typeof given === "string" ? { alias: given } : given) };
    const vdeviceId = numberOf(deviceKey) * 100 + index + 1;
    const ids = { vdeviceId, id: vdeviceId, masterDeviceKey: deviceKey, roomId, channel: index + 1 };
    return { ...ids, commonFlag: 1, ...channel };
  });
  const record = {
    deviceKey,
    sn: serialNumber(code, deviceKey),
    typecode: code,
    typeName: kind.typeName,
    swVersion: version,
    offline: false,
    ...(own.gatewayDeviceKey && { channel: "plc" }),
    ...own,
    ...(kind.wifi && { gatewayDeviceKey: WiFiDeviceTopicKey[kind.wifi], channel: "wifi" }),
    ...kind.record,
    ...(vdeviceList.length > 0 && { vdeviceList }),
  };
  const functions: Fields = { ...kind.function, ...state };
  const { usageProfile, measure } = deviceKinds[name];
  const load = usageProfile && new ElectricalLoad(usageProfile, deviceKey, setup.since);
  load?.setOn(functions["switch_ch1"]);
  const device = new Device(
    record,
    {
      function: { ...functions, ...(load && measure?.(load)) },
      configuration: { ...kind.configuration, ...configuration },
    },
    load,
  );
  for (const vdevice of vdeviceList)
    if (vdevice.controlType === CONTROL_LEARNED) saveLearnedKeys(device, vdevice.vdeviceId, taughtKeys(vdevice));
  return device;
}
