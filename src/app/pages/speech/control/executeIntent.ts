import { groupBy } from "#app/base/groupBy";
import type {
  DefenceRecord,
  DeviceRecord,
  Fields,
  HomeRecord,
  Id,
  SceneRecord,
  VdeviceRecord,
} from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { roomNameOf } from "#app/model/roomName";
import { appText } from "#app/translation/appText";
import { executeDefence, executeDevice, executeScene } from "./execute";
import type { FoundRow, Reply, ReplyCallback } from "./reply";
import {
  ASK,
  def_on,
  dev_on,
  getErrorText,
  getSpeechSemanticName,
  name_defence,
  name_device,
  name_scene,
  nameList_defence,
  nameList_device,
  nameList_room,
  nameList_scene,
  roomNoThisDeviceText,
  roomNoThisSceneText,
  SPEECH_ERROR,
  type SpeechCommandMeaning,
} from "./SpeechTextTool";
import { _getLegalName, speechDevices, speechScenes } from "./SpeechUtil";

/** Returns a row per record. If there are several, each row contains the room. */
const rowsOf = <R extends { alias?: string }>(
  records: R[],
  roomOf: (record: R) => string | undefined,
  tap?: (record: R) => void,
): FoundRow[] =>
  records.map((record) => ({
    text: (record.alias ?? "") + (records.length > 1 ? `   ${roomOf(record) ?? ""}` : ""),
    ...(tap && { tap: () => tap(record) }),
  }));

const foundScenes = (scenes: SceneRecord[], reply: ReplyCallback): Reply => ({
  answer: appText("为您找到以下情景模式"),
  found: rowsOf(
    scenes,
    (scene) => roomNameOf(scene) ?? appText("常用"),
    (scene) => executeScene(scene, reply),
  ),
});

/** Lists devices. Those with the same name and room also show their master or their type. */
function foundDevices(devices: HomeRecord[], tap?: (record: HomeRecord) => void): Reply {
  const nameOf = (record: HomeRecord) => `${roomNameOf(record) ?? ""}   ${record.alias}`;
  const sameNames = groupBy(devices, nameOf);
  const detailsOf = (record: HomeRecord) => {
    const room = roomNameOf(record) ?? "";
    if (sameNames.get(nameOf(record))!.length === 1) return room;
    const { deviceInfo, typeName = "" }: Partial<DeviceRecord & VdeviceRecord> = record;
    return `${room}   ${deviceInfo?.alias ?? typeName}`;
  };
  return { answer: appText("为您找到以下设备"), found: rowsOf(devices, detailsOf, tap) };
}

const notUnderstood = (): Reply => ({ answer: getErrorText(), isPuzzled: true });

const LISTS: Record<string, (reply: ReplyCallback) => Reply> = {
  [nameList_device]: () => foundDevices(speechDevices()),
  [nameList_scene]: (reply) => foundScenes(speechScenes(), reply),
  [nameList_defence]: () => ({
    answer: appText("为您找到以下安防联动"),
    found: rowsOf([...AppData.defenceMap.values()], () => undefined),
  }),
  [nameList_room]: () => ({
    answer: appText("为您找到以下房间"),
    found: Array.from(AppData.roomMap.values(), ({ roomName = "" }) => ({ text: roomName })),
  }),
};

const hasName = (name: string | undefined, spoken: string): boolean =>
  _getLegalName(name).toLowerCase() === _getLegalName(spoken).toLowerCase();

/** Finds the records with the spoken name. If the spoken room exists, they must be in it. */
function findNamed<R extends { alias?: string; roomId?: Id | null }>(
  records: Iterable<R>,
  { controlName, roomName }: SpeechCommandMeaning,
): { found: R[]; isInRoom: boolean } {
  const room = roomName ? [...AppData.roomMap.values()].findLast((one) => hasName(one.roomName, roomName)) : undefined;
  const found = [...records].filter(
    ({ alias, roomId }) => hasName(alias, controlName) && (!room || sameId(roomId, room.roomId)),
  );
  return { found, isInRoom: room !== undefined };
}

const COMMANDS: Record<string, (meaning: SpeechCommandMeaning, reply: ReplyCallback) => void> = {
  [name_defence](meaning, reply) {
    const { found } = findNamed(AppData.defenceMap.values(), { ...meaning, roomName: "" });
    if (found.length === 0) reply(notUnderstood());
    // Keeps the error of one zone on screen when another one with the same name succeeds.
    const answersByZone = new Map<DefenceRecord, string>();
    for (const zone of found)
      executeDefence(zone, meaning.action === def_on, ({ answer }) => {
        answersByZone.set(zone, answer);
        reply({ answer: [...new Set(answersByZone.values())].join("\n") });
      });
  },
  [name_scene](meaning, reply) {
    const { found, isInRoom } = findNamed(AppData.sceneMap.values(), meaning);
    if (found.length === 0) reply(isInRoom ? { answer: roomNoThisSceneText } : notUnderstood());
    else if (found.length === 1) executeScene(found[0]!, reply);
    else reply(foundScenes(found, reply));
  },
  [name_device](meaning, reply) {
    const { found, isInRoom } = findNamed(speechDevices(), meaning);
    const execute = (record: HomeRecord) => executeDevice(record, meaning.action === dev_on, reply);
    if (found.length === 0) reply(isInRoom ? { answer: roomNoThisDeviceText } : notUnderstood());
    else if (found.length === 1) execute(found[0]!);
    else reply(foundDevices(found, execute));
  },
};

/** Executes a recognized intent, and passes the results to `reply`. */
export function executeIntent(intent: Fields, reply: ReplyCallback): void {
  const meaning = intent["rc"] === 0 ? getSpeechSemanticName(intent) : undefined;
  const replyNotUnderstood = () => reply(notUnderstood());
  if (!meaning || meaning.res === SPEECH_ERROR) replyNotUnderstood();
  else if (meaning.intent === ASK) reply(LISTS[meaning.name]?.(reply) ?? notUnderstood());
  else (COMMANDS[meaning.controlType] ?? replyNotUnderstood)(meaning, reply);
}
