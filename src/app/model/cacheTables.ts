import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";

/** One table of the phone's copy of the home. */
export interface CacheTable {
  /** In SQL. Before them stands the row number, which keeps the order of the rows and is never handed out. */
  columns: string;
  /** Chooses a record's row; without it the table has one row at most. */
  key?: string;
  /** Columns that a later save may change; all when not given. */
  updates?: string[];
  /** Columns that hold JSON text. */
  json?: string[];
  /** Columns whose texts are encrypted. */
  secret?: string[];
  /** Columns whose texts are encrypted when they hold this: opening many would take its time. */
  secretWith?: Record<string, RegExp>;
  /** Columns that hold yes or no. */
  flags?: string[];
  /** What is stored of a record, where that isn't simply its members; nothing when it is never stored. */
  toRow?(record: Fields): Fields | undefined;
  /** The way back. */
  fromRow?(row: Fields): Fields;
  /** Runs before a row is deleted, with its key as `?1`. */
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
    // The last one holds the state of a gateway's own channels.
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
    // Where no default room can take the devices, they have no place to go and the room stays.
    onDelete: [
      `UPDATE t_device SET roomId = (${DEFAULT_ROOM}) WHERE roomId = ?1`,
      "DELETE FROM t_vdevice WHERE roomId = ?1",
    ],
  },
  t_meter: {
    // Without the last three no room and no list of favourites would show a meter.
    columns:
      "deviceKey text NOT NULL, type integer NOT NULL, meterNo text NOT NULL, alias text NOT NULL, " +
      "meterId integer NOT NULL, state integer NOT NULL, roomId text, commonFlag integer, meterValue text",
    key: "meterNo",
    updates: ["deviceKey", "type", "alias", "meterId", "state", "roomId", "commonFlag", "meterValue"],
    // A rail-mounted one may have no number.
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
    // The last one is the device's own word: whether its gateway is there is told with that one.
    columns:
      "deviceKey text NOT NULL, roomId text NOT NULL, gatewayDeviceKey text NOT NULL, vdeviceList text, " +
      "sn text NOT NULL, alias text, channel text NOT NULL, userId text, rfType text, address text, aid text, " +
      "password text, typeName text NOT NULL, masterAid text, remark text, stateInfo text, topic text, " +
      "swVersion text, chipType text, chipSwVersion text, commonFlag integer, offline integer",
    key: "deviceKey",
    updates: ["alias", "roomId", "commonFlag"],
    secret: ["password"],
    // A camera's verification code or password.
    secretWith: { stateInfo: /"code":/ },
    flags: ["offline"],
    toRow: (device) => ({ ...device, offline: device["saysOffline"] ?? device["offline"] }),
    onDelete: ["DELETE FROM t_vdevice WHERE masterDeviceKey = ?1"],
  },
  t_vdevice: {
    // The last one is the picture that the user chose.
    columns:
      "masterDeviceKey text NOT NULL, vdeviceId integer NOT NULL, roomId text, alias text NOT NULL, " +
      "channel integer NOT NULL, typeName text, type integer NOT NULL, outdoorAddr integer, commonFlag integer, " +
      "remark text, icon text",
    key: "vdeviceId",
    updates: ["alias", "roomId", "commonFlag", "icon"],
  },
  t_commondev: {
    // The last one is the entry's own id at the cloud.
    columns: "type integer NOT NULL, keyword text NOT NULL, commonId integer",
    toRow: ({ type, keyword, id }) => ({ type, keyword, commonId: id }),
    fromRow: ({ type, keyword, commonId }) => ({ type, keyword, id: commonId }),
  },
} satisfies Record<string, CacheTable>;

export type TableName = keyof typeof tables;

/** All of them; the order is that in which they are created. */
export const cacheTables: Record<TableName, CacheTable> = tables;
