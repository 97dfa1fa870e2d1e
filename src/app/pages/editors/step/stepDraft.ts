import type { DefenceItem, SceneListItem } from "#app/automation/editorItem";
import { getDisplayDeviceArray, withSelectedActions } from "#app/automation/itemLists";
import {
  newVersionDeviceLinkageActionList,
  SceneDeviceLinkDecode,
  SceneDeviceLinkDecodeDefence,
  SceneDeviceLinkEncodeDefence,
} from "#app/automation/SceneFormatUtil";
import { delayOf, isSceneAction, type Step } from "#app/automation/steps";
import type { ActionListEntry, Id } from "#app/base/records";
import { AppData } from "#app/model/AppData";

/** A step in the format of its editor. */
export interface StepDraft {
  /** Delay (s). */
  delay: number;
  zones: readonly DefenceItem[];
  /** A scene that runs instead of the devices' actions; "" for none. */
  sceneId: Id;
  /** All devices that can have an action. Selected ones have one. */
  devices: readonly SceneListItem[];
}

/** Returns all devices that can have an action. The ones in `chosen` keep theirs. */
export const offeredDevices = (chosen: Iterable<SceneListItem>): SceneListItem[] =>
  withSelectedActions(getDisplayDeviceArray([], "deviceLink", undefined, true), chosen);

export const sceneOf = ({ sceneId }: { sceneId: Id }) => AppData.sceneMap.get(String(sceneId));

/** Converts a step for its editor, without deleted devices, zones and scenes. */
export const toStepDraft = (step: Step): StepDraft => ({
  delay: delayOf(step),
  zones: SceneDeviceLinkDecodeDefence(step),
  sceneId: step.filter(isSceneAction).findLast(sceneOf)?.sceneId ?? "",
  devices: offeredDevices(SceneDeviceLinkDecode(step)),
});

/** Converts an edited step to its stored actions. */
export function toStep({ delay, zones, sceneId, devices }: StepDraft): ActionListEntry[] {
  const scene = sceneOf({ sceneId });
  const acts: ActionListEntry[] = scene
    ? [{ type: "smartScene", sceneId: String(scene.sceneId) }]
    : newVersionDeviceLinkageActionList(devices);
  return [...SceneDeviceLinkEncodeDefence(zones), ...acts].map((entry) => ({ ...entry, delay }));
}
