import type { DeviceRecord, Id, MeterRecord, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData, DataHandle } from "#app/model/AppData";
import { arrayToMap } from "#app/model/MapConvertTool";
import { DataClassificationBySQL, setCurrentHouse } from "#app/model/modelLoading";
import { bindToLogin, session } from "#app/model/session";
import {
  type CachedUser,
  selectAllCommonDevice,
  selectAllDefence,
  selectAllDevice,
  selectAllDeviceFromSQL,
  selectAllGateway,
  selectAllHouse,
  selectAllIndoor,
  selectAllMeter,
  selectAllRoom,
  selectAllScene,
  selectAlluserInfo,
  selectAllVirtualDevice,
  selectAllVirtualDeviceFromSQL,
  selectCurrentGateway,
} from "#app/model/sqlCache";
import { appText } from "#app/translation/appText";
import type { HouseSortOrders } from "../requests/SortRequests";

type Ok = () => void;
type Fail = (text: string) => void;
type IsMeant = (userId: Id | undefined) => boolean;

/** Fails if the login has ended in the meantime. */
const readCache = <R>(read: (ok: (result: R) => void, fail: Fail) => void): Promise<R> =>
  new Promise((ok, fail) => read(bindToLogin(ok, fail), fail));

/** The requested gateways, and the records that belong to them. */
interface HomeRecords {
  gateways: DeviceRecord[];
  units?: DeviceRecord[];
  meters?: MeterRecord[];
  devices: DeviceRecord[];
  vdevices: VdeviceRecord[];
  user?: CachedUser;
}

/**
 * Fills the model. Fails without changing it if data is missing, or if the login has ended or the cloud's home was
 * loaded in the meantime.
 */
async function fillModel(records: Promise<HomeRecords>): Promise<void> {
  // Requested together, not one after the other: the cache executes the reads in order anyway.
  const [houses, favourites, zones, scenes, rooms, { user, gateways, units, meters, devices, vdevices }] =
    await Promise.all([
      readCache(selectAllHouse),
      readCache(selectAllCommonDevice),
      readCache(selectAllDefence),
      readCache(selectAllScene),
      readCache(selectAllRoom),
      records,
    ]);
  // The home from the cloud may have been loaded first.
  if (houses.length === 0 || session.loaded) throw new Error("no home");
  if (user && session.hasBegunConnecting) {
    // Keeps the current login, which may have newer tokens.
    if (!sameId(user.userId, AppData.userId)) throw new Error("another user's home");
  } else if (user) {
    DataHandle({ ...user, id: user.userId });
  }
  setCurrentHouse(houses);
  AppData.commonDevMap = new Map(favourites.map((entry) => [entry.id, entry]));
  AppData.defenceMap = arrayToMap(zones, "defenceId");
  AppData.sceneMap = arrayToMap(scenes, "sceneId");
  AppData.roomMap = arrayToMap(rooms, "roomId");
  AppData.gatewayMap = arrayToMap(gateways, "deviceKey");
  AppData.intercomMap = arrayToMap(units, "deviceKey");
  AppData.meterMap = arrayToMap(meters, "meterNo");
  AppData.deviceMap = arrayToMap(devices, "deviceKey");
  AppData.vDeviceMap = arrayToMap(vdevices, "vdeviceId");
  DataClassificationBySQL();
}

const finish = (load: Promise<void>, ok: Ok, fail: Fail): void =>
  void load.then(ok, () => fail(appText("数据库操作失败")));

async function readAll(isMeant: IsMeant): Promise<HomeRecords> {
  const [user, gateways, units, meters, devices, vdevices] = await Promise.all([
    readCache(selectAlluserInfo),
    readCache(selectAllGateway),
    readCache(selectAllIndoor),
    readCache(selectAllMeter),
    readCache(selectAllDeviceFromSQL),
    readCache(selectAllVirtualDeviceFromSQL),
  ]);
  if (!isMeant(user.userId)) throw new Error("another user's home");
  return { user, gateways, units, meters, devices, vdevices };
}

async function readGateway(gatewayKey: string): Promise<HomeRecords> {
  const askFor = <R>(read: (key: string, ok: (result: R) => void, fail: Fail) => void) =>
    readCache<R>((ok, fail) => read(gatewayKey, ok, fail));
  const [gateway, devices, vdevices] = await Promise.all([
    askFor(selectCurrentGateway),
    askFor(selectAllDevice),
    askFor(selectAllVirtualDevice),
  ]);
  if (!gateway) throw new Error("no such gateway");
  return { gateways: [gateway], devices, vdevices };
}

/** Fills the model and the login fields from the cache, if `isMeant` returns true for the cached user. */
export const getAppDataFromSQLite = (ok: Ok, fail: Fail, isMeant: IsMeant = () => true): void =>
  finish(fillModel(readAll(isMeant)), ok, fail);

/** Fills the model with the cached records of one gateway, but not the login fields, for a gateway login. */
export const getGatewayFromSQLite = (gatewayKey: string, ok: Ok, fail: Fail): void =>
  finish(fillModel(readGateway(gatewayKey)), ok, fail);

/** Calls back with the cached sort order of this house in the cloud's format, `undefined` if there is none. */
export function cachedSortOrder(next: (order?: HouseSortOrders) => void): void {
  const read = Promise.all([
    readCache(selectAllHouse),
    readCache(selectAllRoom),
    readCache(selectAllScene),
    readCache(selectAllCommonDevice),
  ]);
  const callBack = bindToLogin(next);
  read.then(
    ([houses, rooms, scenes, favourites]) => {
      if (!houses.some(({ houseId }) => sameId(houseId, AppData.houseId))) return callBack();
      callBack({
        roomList: rooms.map(({ roomId: id }) => ({ id })),
        commonList: [
          ...favourites,
          ...scenes.map(({ sceneId, commonId }) => ({ type: 3, id: commonId, keyword: sceneId })),
        ],
        roomContentSortMap: Object.fromEntries(rooms.map((room) => [room.roomId, room.roomSenenDevSortList])),
      });
    },
    () => callBack(),
  );
}
