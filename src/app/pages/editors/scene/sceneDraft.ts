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

/** A scene in the format of its editor. */
export interface SceneDraft {
  alias: string;
  imageId: Id;
  isInRoom: boolean;
  roomId?: Id | null | undefined;
  /** 2: it is a favorite. */
  commonFlag: 1 | 2;
  timers: (TimingTrigger | SunTrigger)[];
  items: SceneListItem[];
  zones: DefenceItem[];
}

/** Converts a scene for its editor, without deleted devices and zones. If omitted, returns an empty draft. */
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

/** Returns the selected room, or the first one if there is none. */
export const selectedRoomOf = ({ roomId }: SceneDraft): RoomRecord | undefined =>
  AppData.roomMap.get(String(roomId)) ?? [...AppData.roomMap.values()][0];

/** Returns the draft without devices and zones that were deleted since it was opened. */
export const withoutDeletedActions = (draft: SceneDraft): SceneDraft => ({
  ...draft,
  items: draft.items.filter(existsInHome),
  zones: draft.zones.filter(({ defenceId }) => AppData.defenceMap.has(String(defenceId))),
});

/** Returns the request body, which always contains the complete scene. */
export function sceneBody(draft: SceneDraft, stored?: SceneRecord): Fields {
  const { alias, imageId, isInRoom, commonFlag, timers, items, zones } = draft;
  const room = isInRoom ? selectedRoomOf(draft) : undefined;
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
