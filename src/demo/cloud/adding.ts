import { convertSnToType, DeviceType } from "#app/base/DeviceType";
import { hasFields, isId, isOptionalString, optional, type Validator } from "#app/base/validators";
import type { Device } from "../devices/Device";
import { deviceKinds, type KindName, kindOf } from "../devices/deviceKinds";
import { gateways, intercoms } from "../devices/gateways";
import { needsNetwork } from "../devices/needsNetwork";
import { defaultRoom } from "../house/House";
import { newDevice } from "../house/newDevice";
import { inLanguage } from "../language/inLanguage";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { checkHouse, findDevice, findGateway, findRoom } from "./find";
import { addElectricityMeter } from "./meter";
import { fieldsIn, idIn, isOneOf, isWholeNumber, nameIn } from "./requestBody";
import { ADDING_FAILED, DEVICE_TAKEN, GATEWAY_FAILED, NO_SUCH_DEVICE } from "./resultCodes";
import { withBrokerLogin } from "./wifiAccess";

/** Types from other vendors, unknown to the cloud: it accepts the serial number that the phone sends. */
const EXTERNAL_TYPES: string[] = [DeviceType.TYPE_BACKGROUNG_MUSIC, DeviceType.TYPE_LECHANGE, DeviceType.TYPE_EZVIZ];

const recordFields: Record<string, Validator> = {
  tag: isOptionalString,
  aid: isOptionalString,
  password: isOptionalString,
  masterAid: optional(isId),
};
/** State fields with the load of a switch or curtain motor, and with the device behind a converter. */
const stateFields: Record<string, Validator> = {
  rollingCurtain: optional(isWholeNumber),
  slaveDevice: isOptionalString,
};
const cameraFields: Record<string, Validator> = { icon: optional(isId), code: optional(isId) };

function info({ home: { house }, body, labels }: CloudCall): unknown {
  const field = body["aid"] ? "aid" : "deviceKey";
  const value = idIn(body, field);
  const label = [...labels.values()].find((other) => other[field] === value);
  if (!label && field === "aid") throw new RequestRejection(NO_SUCH_DEVICE);
  const { sn, deviceKey } = label ?? findDevice(house, value).record;
  // The app uses only the part before the first space as the name.
  const typeName = inLanguage(kindOf(sn)?.typeName)?.replaceAll(" ", "\u00a0");
  return { sn, deviceKey, typeName };
}

/** Gateways and indoor stations are identified by their serial number. */
function bind({ home, body, networked, labels }: CloudCall): unknown {
  const { house } = home;
  checkHouse(house, body);
  const [sn, alias] = [idIn(body, "sn"), nameIn(body, "alias")];
  if ([...house.gateways.values(), ...house.intercoms.values()].some(({ record }) => record.sn === sn))
    throw new RequestRejection(DEVICE_TAKEN);
  const label = [...labels.values()].find((other) => other.sn === sn);
  const kind = convertSnToType(sn) as KindName;
  if (!label || !(kind in gateways || kind in intercoms)) throw new RequestRejection(NO_SUCH_DEVICE);
  if (needsNetwork(sn) && !networked.has(label.deviceKey)) throw new RequestRejection(GATEWAY_FAILED);
  const { houseId } = house.record;
  const device = newDevice(kind, label.deviceKey, { sn, houseId, alias }, { roomId: defaultRoom(house)?.roomId });
  (kind in gateways ? house.gateways : house.intercoms).set(label.deviceKey, device);
  home.sendNotice("gatewayBinding", device);
  return {};
}

/** Returns the serial number of a device to add. A/P codes prove that the phone has seen the device. */
function serialOf({ body, labels, socketPassword }: CloudCall, deviceKey: string): string {
  const label = labels.get(deviceKey);
  if (!label) {
    const sn = idIn(body, "sn");
    if (!EXTERNAL_TYPES.includes(convertSnToType(sn)) || !sn.endsWith(deviceKey))
      throw new RequestRejection(NO_SUCH_DEVICE);
    return sn;
  }
  const { sn, aid, password = socketPassword } = label;
  const code = aid && { aid: isOneOf(aid), password: isOneOf(password) };
  if (!hasFields({ sn: optional(isOneOf(sn, "")), ...code })(body)) throw new RequestRejection(ADDING_FAILED);
  return sn;
}

/** Users add a Wi-Fi device again if it failed to join the network the first time. */
function addAgain(call: CloudCall, device: Device): unknown {
  const { home, body } = call;
  const { record } = device;
  if (!kindOf(record.sn)?.wifi) throw new RequestRejection(DEVICE_TAKEN);
  const { roomId } = findRoom(home.house, idIn(body, "roomId"));
  Object.assign(record, { ...fieldsIn(body, { tag: isOptionalString }), alias: nameIn(body, "alias"), roomId });
  return announce(call, device);
}

function announce(call: CloudCall, device: Device): unknown {
  const added = withBrokerLogin(call, device);
  call.home.sendNotice("addDevice", added);
  return { brokerInfo: added["brokerInfo"] };
}

/** Also adds a device that will replace another one. The replacement is a separate request. */
function add(call: CloudCall): unknown {
  const { home, body } = call;
  if (body["channel"] === "hplc") return addElectricityMeter(home, body);
  const { house } = home;
  checkHouse(house, body);
  // An A/P code identifies the device without a key.
  const coded = [...call.labels.values()].find(({ aid }) => aid && aid === body["aid"]);
  const [deviceKey, alias] = [body["deviceKey"] ? idIn(body, "deviceKey") : coded?.deviceKey, nameIn(body, "alias")];
  if (!deviceKey) throw new RequestRejection(NO_SUCH_DEVICE);
  const existing = house.devices.get(deviceKey);
  if (existing) return addAgain(call, existing);
  const sn = serialOf(call, deviceKey);
  const kind = convertSnToType(sn) as KindName;
  if (kind in gateways || kind in intercoms) throw new RequestRejection(ADDING_FAILED);

  const { roomId } = findRoom(house, idIn(body, "roomId"));
  const { wifi, record, channels: parts = [] } = deviceKinds[kind];
  const needsGateway = !wifi && !record?.gatewayDeviceKey;
  const fields = {
    ...fieldsIn(body, recordFields),
    ...{ sn, houseId: house.record.houseId, alias, roomId, commonFlag: 1 },
    offline: needsNetwork(sn) && !call.networked.has(deviceKey),
    ...(needsGateway && { gatewayDeviceKey: findGateway(house, idIn(body, "gatewayDeviceKey")) }),
  };
  // The rooms of a music host are added one by one. Channels of other devices get a number.
  const channels = EXTERNAL_TYPES.includes(kind)
    ? []
    : parts.map((_, index) => alias + (parts.length > 1 ? index + 1 : ""));
  const device = newDevice(kind, deviceKey, fields, {
    state: fieldsIn(body, stateFields),
    channels,
    since: Date.now(),
  });
  Object.assign(device.state.configuration, fieldsIn(body, cameraFields));
  house.devices.set(deviceKey, device);
  return announce(call, device);
}

export const addingRequests: CloudRequest[] = [
  { name: "GET_DEVICE_INFO", method: "POST", path: "/authsec/user/device/getdeviceinfo", handle: info },
  { name: "BIND_GATEWAY", method: "PUT", path: "/authsec/user/device/binding", handle: bind },
  { name: "ADD_DEVICE", method: "PUT", path: "/authsec/user/device/add", handle: add },
];
