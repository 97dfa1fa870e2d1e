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
} from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { closeSqlite, runTransaction } from "#app/platform/sqlite";
import type { Row, Statement } from "#app/platform/sqliteFile";
import { appText } from "#app/translation/appText";
import {
  clearUnlessOwnedByStatements,
  createTableStatements,
  deleteStatements,
  failUnlessOwnedByStatement,
  keepRowsStatements,
  replaceStatements,
  rowToRecord,
  saveStatements,
  selectStatements,
} from "./cacheStatements";
import type { TableName } from "./cacheTables";

/* The cache: an SQLite file with the home and its login. The next app start shows this home until the cloud replies. */

/** The login fields that the cache stores. */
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

type Ok = () => void;
type Fail = (text: string) => void;
type Write<R> = (record: R, ok?: Ok, fail?: Fail) => void;
type Read<R> = (ok: (result: R) => void, fail?: Fail) => void;
type ReadOf<R> = (gatewayKey: string, ok: (result: R) => void, fail?: Fail) => void;

/** Runs a transaction. Transactions run in the order of the calls. */
function run(statements: Statement[], ok: (rows: Row[]) => void = () => {}, fail: Fail = () => {}): void {
  runTransaction(statements).then(ok, () => fail(appText("数据库操作失败")));
}

/** The user who is logged in in this tab. */
let owner: Id | null = null;

/** Whether this user was the last to log in in this tab. Another tab may have replaced the cached home since then. */
export const isCacheOwner = (userId: Id | undefined): boolean => sameId(owner, userId);

/**
 * Runs statements that change the cache. Creates missing tables first, because the file may have been lost. Fails if
 * another user has logged in in another tab: the cache now belongs to that user.
 */
const change = (statements: Statement[], ok?: Ok, fail?: Fail): void =>
  run([...createTableStatements, ...keepRowsStatements, failUnlessOwnedByStatement(owner), ...statements], ok, fail);

/** Opens the database before its first use. */
export const openDataBase = (ok?: Ok, fail?: Fail): void => change([], ok, fail);

export const closeDataBase = (ok?: Ok, fail?: () => void): void => void closeSqlite().then(ok, fail);

/** Replaces whole tables in one transaction. */
export function replaceTables(contents: Partial<Record<TableName, Iterable<object>>>): void {
  const tables = Object.entries(contents) as [TableName, Iterable<object>][];
  change(tables.flatMap(([name, records]) => replaceStatements(name, records)));
}

/** From now on, this tab changes the cache only while it belongs to this user. */
export function setCacheOwner(userId: Id | undefined): void {
  owner = userId ?? null;
}

/** Assigns the cache to this user. Clears it, unless `isKept` is true and it contains this user's home. */
export function claimCache(userId: Id | undefined, isKept: boolean, ok?: Ok, fail?: Fail): void {
  setCacheOwner(userId);
  run(
    [...createTableStatements, ...keepRowsStatements, ...clearUnlessOwnedByStatements(isKept ? owner : null)],
    ok,
    fail,
  );
}

const saverTo =
  (name: TableName): Write<object> =>
  (record, ok, fail) =>
    change(saveStatements(name, record), ok, fail);

export const saveUserInfo: Write<CachedUser> = saverTo("t_user");
export const saveHouseWithObject: Write<HouseRecord> = saverTo("t_house");
export const saveGatewayWithObject: Write<DeviceRecord> = saverTo("t_gateway");
export const saveIndoorWithObject: Write<DeviceRecord> = saverTo("t_intercom");
export const saveRoomWithObject: Write<RoomRecord> = saverTo("t_room");
export const saveMeterWithObject: Write<MeterRecord> = saverTo("t_meter");
export const saveDefenceWithObject: Write<DefenceRecord> = saverTo("t_defence");
export const saveSceneWithObject: Write<SceneRecord> = saverTo("t_scene");
export const saveDeviceWithObject: Write<DeviceRecord> = saverTo("t_device");
export const saveVirtualDeviceWithObject: Write<VdeviceRecord> = saverTo("t_vdevice");

/** Deletes a record's row, for a device or gateway also the rows that depend on it. */
const deleterFrom =
  (name: TableName): Write<object> =>
  (record, ok, fail) =>
    change(deleteStatements(name, record), ok, fail);

export const deleteIndoorWithObject: Write<Pick<DeviceRecord, "deviceKey">> = deleterFrom("t_intercom");
export const deleteDefenceWithObject: Write<Pick<DefenceRecord, "defenceId">> = deleterFrom("t_defence");
export const deleteSceneWithObject: Write<Pick<SceneRecord, "sceneId">> = deleterFrom("t_scene");
export const deleteMeterWithObject: Write<Pick<MeterRecord, "meterNo" | "deviceKey">> = deleterFrom("t_meter");
export const deleteDeviceWithObject: Write<Pick<DeviceRecord, "deviceKey">> = deleterFrom("t_device");
export const deleteGatewayWithObject: Write<Pick<DeviceRecord, "deviceKey">> = deleterFrom("t_gateway");
/** Deletes a room, and moves its devices to the default room. */
export const deleteRoomWithObject: Write<Pick<RoomRecord, "roomId">> = deleterFrom("t_room");

/** Deletes all virtual devices of the master if `vdeviceId` is omitted or 0. */
export function deleteVirtualDeviceWithObject(
  { vdeviceId, masterDeviceKey = "" }: Partial<Pick<VdeviceRecord, "vdeviceId" | "masterDeviceKey">>,
  ok?: Ok,
  fail?: Fail,
): void {
  const all = { sql: "DELETE FROM t_vdevice WHERE masterDeviceKey = ?", rows: [[masterDeviceKey]] };
  change(Number(vdeviceId ?? 0) === 0 ? [all] : deleteStatements("t_vdevice", { vdeviceId }), ok, fail);
}

const read = <R>(statements: Statement[], name: TableName, ok: (records: R[]) => void, fail?: Fail): void =>
  run(statements, (rows) => ok(rows.map((row) => rowToRecord(name, row) as R)), fail);

const all =
  <R>(name: TableName): Read<R[]> =>
  (ok, fail) =>
    read(selectStatements(name), name, ok, fail);

/** Reads the rows that belong to one gateway. */
const of =
  <R>(name: TableName, condition: string): ReadOf<R[]> =>
  (gatewayKey, ok, fail) =>
    read(selectStatements(name, condition, gatewayKey), name, ok, fail);

const UNKNOWN_USER: CachedUser = {
  userId: 0,
  userName: "未知用户",
  ...{ brokerName: "", brokerPassword: "", domain: "", wechat: "", email: "", token: "", refreshToken: "" },
};

const allUsers = all<CachedUser>("t_user");
export const selectAlluserInfo: Read<CachedUser> = (ok, fail) => allUsers(([user = UNKNOWN_USER]) => ok(user), fail);
export const selectAllHouse = all<HouseRecord>("t_house");
export const selectAllGateway = all<DeviceRecord>("t_gateway");
export const selectAllIndoor = all<DeviceRecord>("t_intercom");
export const selectAllRoom = all<RoomRecord>("t_room");
export const selectAllMeter = all<MeterRecord>("t_meter");
export const selectAllDefence = all<DefenceRecord>("t_defence");
export const selectAllScene = all<SceneRecord>("t_scene");
export const selectAllDeviceFromSQL = all<DeviceRecord>("t_device");
export const selectAllVirtualDeviceFromSQL = all<VdeviceRecord>("t_vdevice");
export const selectAllCommonDevice = all<CommonUseEntry>("t_commondev");

const gatewaysOf = of<DeviceRecord>("t_gateway", "deviceKey = ?");
export const selectCurrentGateway: ReadOf<DeviceRecord | undefined> = (gatewayKey, ok, fail) =>
  gatewaysOf(gatewayKey, ([gateway]) => ok(gateway), fail);
export const selectAllDevice = of<DeviceRecord>("t_device", "gatewayDeviceKey = ?");
/** Reads the virtual devices of the gateway's devices, without those of the gateway itself. */
export const selectAllVirtualDevice = of<VdeviceRecord>(
  "t_vdevice",
  "masterDeviceKey IN (SELECT deviceKey FROM t_device WHERE gatewayDeviceKey = ?)",
);
