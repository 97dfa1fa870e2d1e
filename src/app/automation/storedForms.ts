import type { AttachInfo, SceneBlock } from "../base/attachInfo";
import { recordsIn } from "../base/parseJson";
import type { DeviceAction, Fields, Id, VdeviceRecord } from "../base/records";
import { sameId } from "../base/sameId";
import {
  channelEntry,
  switchField,
  targetField,
  vFourWayCtSwitchLampObj,
  vGradualDimmingLampObj,
} from "../catalogue/kinds/channels";
import * as cloudRemotes from "../catalogue/kinds/cloudRemotes";
import { vBackgroundMusicObj } from "../catalogue/kinds/music";
import * as remotes from "../catalogue/kinds/remotes";
import { ble10ASocketObj, wifi10ASocketObj } from "../catalogue/kinds/sockets";
import { vVRVObj } from "../catalogue/kinds/vrvUnit";
import { entryOf } from "../model/vrvStatus";
import type { SceneListItem } from "./editorItem";

/** How the actions of a kind are stored. */
interface StoredForm {
  /** What a master's stored command says to this channel of it, if anything. */
  read(command: Fields, channel: VdeviceRecord): Fields | undefined;
  /** The list in which its master takes the actions of all channels. */
  list?: "slave_status" | "channel_collection";
  /** The road that the cloud sends the command by, where it isn't `controlDevice`. */
  road?: DeviceAction["type"];
  /** What the device has to be told before the action itself. */
  first?(item: SceneListItem): Fields | undefined;
  /** The key that makes the appliance take what the action has sent. */
  okKey?: number;
}

const only = (fields: Fields, field: string): Fields | undefined =>
  field in fields ? { [field]: fields[field] } : undefined;

/** Dry contacts also have a channel change from on to off or back. */
export const reversal = (fields: Fields, channel: Id | undefined): Fields | undefined =>
  only(fields, `${switchField(channel)}_reverse`);

/*
 * Some masters tell only with a report whether they take fields or a list. What was stored before that is read in the
 * form that the channel has now, else the next save would lose it.
 */
const inField: StoredForm = {
  read(command, { channel }) {
    const field = switchField(channel);
    const entry = channelEntry(command, channel);
    return only(command, field) ?? (entry && { [field]: entry["switch"] ?? entry[field] });
  },
};

const inList: StoredForm = {
  list: "channel_collection",
  read(command, { channel }) {
    const field = switchField(channel);
    const entry = recordsIn(command["channel_collection"]).find(
      (entry) => reversal(entry, channel) ?? sameId(entry["channel"], channel),
    );
    if (entry) return reversal(entry, channel) ?? entry;
    return only(command, field) && { channel, switch: command[field], [field]: command[field] };
  },
};

/** The remotes of a transponder have different keys. */
const byKey = (okKey?: number): StoredForm => ({
  ...(okKey && { okKey }),
  read(command, remote) {
    const { jsonDefault, jsonAccordState } = remote.attachInfo!.scene;
    const item = { deviceModel: remote };
    const own = [jsonDefault!(item), jsonAccordState?.("off", undefined, item)];
    const key = command["infrared_send_key"];
    return own.some((action) => sameId(action?.["infrared_send_key"], key)) ? command : undefined;
  },
});

const byId: StoredForm = {
  road: "controlInfrared",
  read: (command, remote) => (sameId(command["id"], remote.id) ? command : undefined),
};

const music: StoredForm = {
  read: (command, room) => (sameId(command["channel"], room.channel) ? command : undefined),
  first(item) {
    if (item.function?.["arg"]?.devStat === "close") return undefined;
    // Without its channel it isn't taken for the room's action when it is read.
    const { channel: _channel, ...open } = vBackgroundMusicObj.scene.jsonAccordState!("on", undefined, item);
    return open;
  },
};

const KINDS: [StoredForm, AttachInfo[]][] = [
  [
    {
      list: "slave_status",
      read: (command, { channel, outdoorAddr }) => entryOf(command, channel, outdoorAddr),
    },
    [vVRVObj],
  ],
  [inList, [vFourWayCtSwitchLampObj]],
  [
    {
      read(command, { channel }) {
        // One command may dim both; it belongs to the first.
        const dimmed = [1, 2].find((number) => targetField(number) in command);
        return sameId(channel, dimmed) ? command : undefined;
      },
    },
    [vGradualDimmingLampObj],
  ],
  [music, [vBackgroundMusicObj]],
  [byKey(), [remotes.vAirObj, remotes.vTVObj, remotes.vFanObj]],
  [byKey(783), [remotes.vTVBoxObj]],
  [byKey(1031), [remotes.vInfraredCommonObj]],
  [byKey(7204), [remotes.vInfraredProjectorObj]],
  [byId, Object.values(cloudRemotes)],
  [{ ...inField, road: "controlMqttDevice" }, [wifi10ASocketObj, ble10ASocketObj]],
];

/** By what kinds say of their actions: a kind with other pictures is still the same. */
const forms = new Map<SceneBlock | undefined, StoredForm>(
  KINDS.flatMap(([form, kinds]) => kinds.map(({ scene }) => [scene, form] as const)),
);

export const storedForm = ({ attachInfo }: { attachInfo?: AttachInfo }): StoredForm =>
  forms.get(attachInfo?.scene) ?? inField;
