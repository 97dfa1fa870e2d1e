import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";

/** A table of the cached home. */
export interface CacheTable {
  /** Definitions in SQL. The column `id`, which preserves the order of the rows, is added, and never returned. */
  columns: string;
  /** The column that identifies a record. If omitted, saving a record changes the only row. */
  key?: string;
  /** Columns that later saves may change. Default: all. */
  updates?: string[];
  /** Columns that contain JSON. */
  json?: string[];
  /** Encrypted columns. */
  secret?: string[];
  /** Columns encrypted only if the value matches: decrypting every row would be slow. */
  secretWith?: Record<string, RegExp>;
  /** Boolean columns. */
  flags?: string[];
  /** Returns the columns of a record, `undefined` if it is never stored. Default: the record's own fields. */
  toRow?(record: Fields): Fields | undefined;
  /** Converts the columns back to a record. */
  fromRow?(row: Fields): Fields;
  /** Statements that run before a row is deleted, with its key as `?1`. */
  onDelete?: string[];
}

const DEVICES = "SELECT deviceKey FROM t_device WHERE gatewayDeviceKey = ?1";
const DEFAULT_ROOM = "SELECT roomId FROM t_room WHERE status = '1' AND roomId <> ?1";

const tables = {
  t_user: {
    columns:
      "brokerName text NOT NULL, brokerPassword text NOT NULL, domain text NOT NULL, userId integer, wechat text, " +
      "email text, userName text, token text, refreshToken text",
    secret: ["brokerPassword", "token", "refreshToken"],
  },
  t_house: {
    columns: "houseId integer NOT NULL, name text NOT NULL, location text",
    key: "houseId",
    updates: ["name", "location"],
  },
  t_gateway: {
    // `stateInfo` is the state of the gateway's own channels.
    columns:
      "deviceKey text NOT NULL, houseId integer, sn text NOT NULL, alias text NOT NULL, offline integer, " +
      "typeName text, createTime text, updateTime text, deviceTypeId integer, swVersion text, chipType text, " +
      "chipSwVersion text, localControlIP text, stateInfo text",
    key: "deviceKey",
    updates: ["alias", "updateTime"],
    flags: ["offline"],
    onDelete: [
      `DELETE FROM t_vdevice WHERE masterDeviceKey = ?1 OR masterDeviceKey IN (${DEVICES})`,
      "DELETE FROM t_device WHERE gatewayDeviceKey = ?1",
    ],
  },
  t_intercom: {
    columns:
      "deviceKey text NOT NULL, sn text NOT NULL, alias text NOT NULL, offline integer, typeName text, " +
      "leaveHome text, goHome text",
    key: "deviceKey",
    updates: ["alias", "leaveHome", "goHome"],
    flags: ["offline"],
    onDelete: ["DELETE FROM t_vdevice WHERE masterDeviceKey = ?1"],
  },
  t_room: {
    columns:
      "roomId text NOT NULL, roomName text NOT NULL, houseId integer NOT NULL, imageId integer NOT NULL, " +
      "status text, roomSenenDevSortList text DEFAULT '[]'",
    key: "roomId",
    updates: ["roomName", "imageId", "status", "roomSenenDevSortList"],
    json: ["roomSenenDevSortList"],
    // Without another default room for its devices, deleting a room fails: a device's `roomId` must not be null.
    onDelete: [
      `UPDATE t_device SET roomId = (${DEFAULT_ROOM}) WHERE roomId = ?1`,
      "DELETE FROM t_vdevice WHERE roomId = ?1",
    ],
  },
  t_meter: {
    // Rooms and favorites need the last three columns to show a meter.
    columns:
      "deviceKey text NOT NULL, type integer NOT NULL, meterNo text NOT NULL, alias text NOT NULL, " +
      "meterId integer NOT NULL, state integer NOT NULL, roomId text, commonFlag integer, meterValue text",
    key: "meterNo",
    updates: ["deviceKey", "type", "alias", "meterId", "state", "roomId", "commonFlag", "meterValue"],
    // A rail-mounted meter may have no number.
    toRow: (meter) => ({ ...meter, meterNo: meter["meterNo"] || meter["deviceKey"] }),
  },
  t_defence: {
    columns:
      "houseId integer NOT NULL, defenceId integer NOT NULL, defenceCode text NOT NULL, alias text, " +
      "defaultDefence text, state text, defenceType integer NOT NULL, delayTime text NOT NULL, sensorList text, " +
      "alarmList text, defenceList text, releaseList text",
    key: "defenceId",
    updates: ["alias", "state", "delayTime", "sensorList", "alarmList", "defenceList", "releaseList"],
    json: ["sensorList", "alarmList", "defenceList", "releaseList"],
    toRow: (zone) => (sameId(zone["defenceType"], 1) ? undefined : zone),
  },
  t_scene: {
    columns: "sceneId integer NOT NULL, content text",
    key: "sceneId",
    updates: ["content"],
    json: ["content"],
    toRow: (scene) => ({ sceneId: scene["sceneId"], content: scene }),
    fromRow: ({ content }) => content,
  },
  t_device: {
    // `offline` is as the device itself reported it. The state of its gateway is in the gateway's row.
    columns:
      "deviceKey text NOT NULL, roomId text NOT NULL, gatewayDeviceKey text NOT NULL, vdeviceList text, " +
      "sn text NOT NULL, alias text, channel text NOT NULL, userId text, rfType text, address text, aid text, " +
      "password text, typeName text NOT NULL, masterAid text, remark text, stateInfo text, topic text, " +
      "swVersion text, chipType text, chipSwVersion text, commonFlag integer, offline integer",
    key: "deviceKey",
    updates: ["alias", "roomId", "commonFlag"],
    secret: ["password"],
    // The verification code or password of a camera.
    secretWith: { stateInfo: /"code":/ },
    flags: ["offline"],
    toRow: (device) => ({ ...device, offline: device["saysOffline"] ?? device["offline"] }),
    onDelete: ["DELETE FROM t_vdevice WHERE masterDeviceKey = ?1"],
  },
  t_vdevice: {
    // `icon` is the one that the user selected.
    columns:
      "masterDeviceKey text NOT NULL, vdeviceId integer NOT NULL, roomId text, alias text NOT NULL, " +
      "channel integer NOT NULL, typeName text, type integer NOT NULL, outdoorAddr integer, commonFlag integer, " +
      "remark text, icon text",
    key: "vdeviceId",
    updates: ["alias", "roomId", "commonFlag", "icon"],
  },
  t_commondev: {
    // `commonId` is the id of the entry in the cloud.
    columns: "type integer NOT NULL, keyword text NOT NULL, commonId integer",
    toRow: ({ type, keyword, id }) => ({ type, keyword, commonId: id }),
    fromRow: ({ type, keyword, commonId }) => ({ type, keyword, id: commonId }),
  },
} satisfies Record<string, CacheTable>;

export type TableName = keyof typeof tables;

/** All tables, in the order in which they are created. */
export const cacheTables: Record<TableName, CacheTable> = tables;
