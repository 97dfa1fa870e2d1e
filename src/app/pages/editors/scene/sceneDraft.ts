import { type DefenceItem, existsInHome, type SceneListItem } from "#app/automation/editorItem";
import {
  SceneDeviceLinkDecode,
  SceneDeviceLinkDecodeDefence,
  SceneDeviceLinkEncode,
  SceneDeviceLinkEncodeDefence,
} from "#app/automation/SceneFormatUtil";
import { isTimer } from "#app/automation/timerText";
import { hasValue } from "#app/base/hasValue";
import type { Fields, Id, RoomRecord, SceneRecord, SunTrigger, TimingTrigger } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";

/** A scene as its editor has it. */
export interface SceneDraft {
  alias: string;
  imageId: Id;
  isInRoom: boolean;
  roomId?: Id | null | undefined;
  /** 2: it stands among the favourites. */
  commonFlag: 1 | 2;
  timers: (TimingTrigger | SunTrigger)[];
  items: SceneListItem[];
  zones: DefenceItem[];
}

/** Without a scene it is a new one. What the home no longer has is left out. */
export function toSceneDraft(scene?: SceneRecord): SceneDraft {
  const { alias, imageId, roomId, commonFlag, triggerList, actionList } = scene ?? {};
  return {
    alias: alias ?? "",
    imageId: imageId ?? 0,
    isInRoom: !scene || hasValue(roomId),
    roomId,
    commonFlag: sameId(commonFlag, 2) ? 2 : 1,
    timers: (triggerList ?? []).filter(isTimer).map((timer) => ({ ...timer, status: timer.status ?? "start" })),
    items: SceneDeviceLinkDecode(actionList),
    zones: SceneDeviceLinkDecodeDefence(actionList),
  };
}

/** The room that is chosen, or the first one. */
export const roomOf = ({ roomId }: SceneDraft): RoomRecord | undefined =>
  AppData.roomMap.get(String(roomId)) ?? [...AppData.roomMap.values()][0];

/** The draft without what has left the home since it was opened. */
export const withoutDeletedActions = (draft: SceneDraft): SceneDraft => ({
  ...draft,
  items: draft.items.filter(existsInHome),
  zones: draft.zones.filter(({ defenceId }) => AppData.defenceMap.has(String(defenceId))),
});

/** What the cloud gets: always the whole scene. */
export function sceneBody(draft: SceneDraft, stored?: SceneRecord): Fields {
  const { alias, imageId, isInRoom, commonFlag, timers, items, zones } = draft;
  const room = isInRoom ? roomOf(draft) : undefined;
  return {
    ...(stored && { sceneId: stored.sceneId }),
    houseId: AppData.houseId,
    alias,
    ...(room && { roomId: room.roomId }),
    imageId,
    flag: 0,
    state: stored?.state ?? "enable",
    triggerList: [...timers, { type: "click" }],
    actionList: [...SceneDeviceLinkEncode(items), ...SceneDeviceLinkEncodeDefence(zones)],
    sendType: stored?.sendType ?? 0,
    type: "0",
    commonFlag,
  };
}
