import type { AttachInfo } from "#app/base/attachInfo";
import { addListener } from "#app/base/events";
import { flags, isCloudLogin } from "#app/base/flags";
import type { DeviceRecord, HouseRecord, MeterRecord } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { AppData, cleanAppData, userInfo } from "./AppData";
import { deleteArrayAccordBy } from "./DataOperationTool";
import { arrayToMap } from "./MapConvertTool";
import { meterKeyOf } from "./meters";
import { notifyAllRecordsChanged } from "./recordChanges";
import { bindToLogin } from "./session";
import { replaceTables } from "./sqlCache";
import { linkVdevices, rebuildVdeviceMap } from "./vdevices";

/** Steps of a load from higher layers, which the model can't import. `start` sets them. */
interface LoadingSteps {
  addAttachInfo(device: DeviceRecord): void;
  addDeviceState(device: DeviceRecord): void;
  addAttachInfos(): void;
  roomSortAction(): void;
}

let steps: LoadingSteps;

/** Called once at startup, before a home is loaded. */
export function setLoadingSteps(newSteps: LoadingSteps): void {
  steps = newSteps;
}

/** Call this after a device's fields were replaced: its kind may have changed, and its state may lack defaults. */
export const updateAttachInfo = (device: DeviceRecord): void => steps.addAttachInfo(device);

/** Returns the descriptor for a serial number. Needed for notices about devices that aren't in the model yet. */
export function descriptorOf(sn: string): AttachInfo {
  const device: DeviceRecord = { deviceKey: "", sn };
  steps.addAttachInfo(device);
  return device.attachInfo!;
}

const isKnownType = (meter: MeterRecord): boolean => ([0, 1, 2] as unknown[]).includes(meter.type);

const metersByKey = (meters: MeterRecord[]): Map<string, MeterRecord> =>
  new Map(meters.map((meter) => [meterKeyOf(meter), meter]));

/** Delay before the loaded home is written to the cache, so that it renders first (ms). */
const CACHE_DELAY_MS = 100;

/** The last loaded home, while it waits to be written to the cache; `hasOrder`: its order has arrived. */
let unwritten: { hasOrder: boolean } | undefined;
addListener("loginEnded", () => {
  unwritten = undefined;
});

/**
 * Writes rooms, scenes and favorites to the cache in their order. If the loaded home still waits to be written, they
 * are written with it: otherwise a page that closes in between would leave its rooms with the previous home's devices.
 */
export function writeOrderToCache(): void {
  if (unwritten) {
    unwritten.hasOrder = true;
    return;
  }
  replaceTables({
    t_room: AppData.roomMap.values(),
    t_scene: AppData.sceneMap.values(),
    t_commondev: AppData.commonDevMap.values(),
  });
}

/** Writes the loaded home to the cache. The table of favorites stays as it is until their order has arrived. */
function rebuildCache(hasOrder: boolean): void {
  replaceTables({
    t_user: [userInfo()],
    t_house: AppData.houseMap.values(),
    t_gateway: AppData.gatewayMap.values(),
    t_intercom: AppData.intercomMap.values(),
    t_room: AppData.roomMap.values(),
    t_meter: AppData.meterMap.values(),
    t_defence: AppData.defenceMap.values(),
    t_scene: AppData.sceneMap.values(),
    t_device: AppData.deviceMap.values(),
    t_vdevice: AppData.vDeviceMap.values(),
    ...(hasOrder && { t_commondev: AppData.commonDevMap.values() }),
  });
}

function scheduleCache(): void {
  const load = { hasOrder: false };
  unwritten = load;
  const write = bindToLogin(() => {
    if (unwritten === load) unwritten = undefined;
    rebuildCache(load.hasOrder);
  });
  setTimeout(write, CACHE_DELAY_MS);
}

/** Adds descriptors and states to the records in the maps. `link` links channels and masters. */
function completeRecords(link: () => void): void {
  for (const device of AppData.deviceMap.values()) {
    steps.addAttachInfo(device);
    steps.addDeviceState(device);
  }
  link();
  steps.addAttachInfos();
  notifyAllRecordsChanged();
}

/** Stores the houses and selects the one without an id yet, otherwise the first. */
export function setCurrentHouse(houseList: HouseRecord[] | undefined): HouseRecord | undefined {
  AppData.houseMap = arrayToMap(houseList, "houseId");
  const house = AppData.houseMap.get("") ?? [...AppData.houseMap.values()][0];
  AppData.houseId = house?.houseId;
  AppData.houseName = house?.name ?? appText("我的家庭");
  AppData.location = house?.location || appText("未知地点");
  return house;
}

/** Fills the model from the cloud's house list. `sort` applies the order that the user saved. */
export function DataClassification(houseList: HouseRecord[] | undefined, sort = steps.roomSortAction): void {
  cleanAppData();
  const house = setCurrentHouse(houseList);
  AppData.flag ??= 0;
  AppData.defenceMap = arrayToMap(deleteArrayAccordBy(house?.defenceList, { defenceType: 1 }), "defenceId");
  AppData.sceneMap = arrayToMap(house?.sceneList, "sceneId");
  AppData.roomMap = arrayToMap(house?.roomList, "roomId");
  AppData.gatewayMap = arrayToMap(house?.gatewayList, "deviceKey");
  AppData.intercomMap = arrayToMap(house?.intercomList, "deviceKey");
  const rooms = [...AppData.roomMap.values()];
  AppData.meterMap = metersByKey(rooms.flatMap((room) => room.meterList ?? []).filter(isKnownType));
  AppData.deviceMap = arrayToMap(
    rooms.flatMap((room) => room.deviceList ?? []),
    "deviceKey",
  );
  completeRecords(rebuildVdeviceMap);
  if (isCloudLogin() && flags.__loginWay__ !== "loacl") {
    scheduleCache();
    sort();
  }
}

/** Completes the model after its maps were filled from the cache. */
export function DataClassificationBySQL(): void {
  const zones = deleteArrayAccordBy([...AppData.defenceMap.values()], { defenceType: 1 });
  AppData.defenceMap = arrayToMap(zones, "defenceId");
  AppData.meterMap = metersByKey([...AppData.meterMap.values()]);
  completeRecords(linkVdevices);
}
