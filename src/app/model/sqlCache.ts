import type {
  CommonUseEntry,
  DefenceRecord,
  DeviceRecord,
  HouseRecord,
  Id,
  MeterRecord,
  RoomRecord,
  SceneRecord,
  VdeviceRecord,
} from "../base/records";
import { appText } from "../translation/appText";

/** The login fields that the cache keeps. */
export interface CachedUser {
  brokerName?: string;
  brokerPassword?: string;
  domain?: string;
  userId?: Id;
  wechat?: string;
  email?: string;
  userName?: string;
  token?: string;
  refreshToken?: string;
}

type Fail = (text: string) => void;
type Run = (ok?: () => void, fail?: Fail) => void;
type Write<R> = (record: R, ok?: () => void, fail?: Fail) => void;
type Read<R> = (ok: (result: R) => void, fail?: Fail) => void;
type ReadOf<R> = (gatewayKey: string, ok: (result: R) => void, fail?: Fail) => void;

// The phone keeps no copy of the home yet. Every operation says so, and a login then takes the cloud's road.
const refuse = (fail?: Fail): void => fail?.(appText("数据库操作失败"));
const run: Run = (_ok, fail) => refuse(fail);
const write: Write<unknown> = (_record, _ok, fail) => refuse(fail);
const read: Read<never> = (_ok, fail) => refuse(fail);
const readOf: ReadOf<never> = (_gatewayKey, _ok, fail) => refuse(fail);

export const openDataBase: Run = run;
export const closeDataBase: Run = run;
export const dropTables: Run = run;
export const createTables: Run = run;
export const deleteAndCreateRoomTables: Run = run;
export const deleteAndCreateSceneTables: Run = run;

export const saveUserInfo: Write<CachedUser> = write;
export const saveHouseWithObject: Write<HouseRecord> = write;
export const saveGatewayWithObject: Write<DeviceRecord> = write;
export const saveIndoorWithObject: Write<DeviceRecord> = write;
export const saveRoomWithObject: Write<RoomRecord> = write;
export const saveMeterWithObject: Write<MeterRecord> = write;
export const saveDefenceWithObject: Write<DefenceRecord> = write;
export const saveSceneWithObject: Write<SceneRecord> = write;
export const saveDeviceWithObject: Write<DeviceRecord> = write;
export const saveVirtualDeviceWithObject: Write<VdeviceRecord> = write;
/** Replaces the table: the entries of one pass are what it holds afterwards. */
export const saveCommonDeviceWithObject: Write<CommonUseEntry> = write;

/** Deletes take the key members; with a device or gateway goes what hangs on it. */
export const deleteIndoorWithObject: Write<Pick<DeviceRecord, "deviceKey">> = write;
export const deleteDefenceWithObject: Write<Pick<DefenceRecord, "defenceId">> = write;
export const deleteSceneWithObject: Write<Pick<SceneRecord, "sceneId">> = write;
export const deleteMeterWithObject: Write<Pick<MeterRecord, "meterNo">> = write;
export const deleteDeviceWithObject: Write<Pick<DeviceRecord, "deviceKey">> = write;
/** Without a `vdeviceId`, all of the master's. */
export const deleteVirtualDeviceWithObject: Write<Partial<Pick<VdeviceRecord, "vdeviceId" | "masterDeviceKey">>> =
  write;
export const deleteGatewayWithObject: Write<Pick<DeviceRecord, "deviceKey">> = write;
/** The room's devices move to the default room. */
export const deleteRoomWithObject: Write<Pick<RoomRecord, "roomId">> = write;

export const selectAlluserInfo: Read<CachedUser> = read;
export const selectAllHouse: Read<HouseRecord[]> = read;
export const selectAllGateway: Read<DeviceRecord[]> = read;
export const selectAllIndoor: Read<DeviceRecord[]> = read;
export const selectAllRoom: Read<RoomRecord[]> = read;
export const selectAllMeter: Read<MeterRecord[]> = read;
export const selectAllDefence: Read<DefenceRecord[]> = read;
export const selectAllScene: Read<SceneRecord[]> = read;
export const selectAllDeviceFromSQL: Read<DeviceRecord[]> = read;
export const selectAllVirtualDeviceFromSQL: Read<VdeviceRecord[]> = read;
export const selectAllCommonDevice: Read<CommonUseEntry[]> = read;
export const selectCurrentGateway: ReadOf<DeviceRecord | undefined> = readOf;
export const selectAllDevice: ReadOf<DeviceRecord[]> = readOf;
export const selectAllVirtualDevice: ReadOf<VdeviceRecord[]> = readOf;
