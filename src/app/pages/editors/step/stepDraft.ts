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

/** A step while it is composed. */
export interface StepDraft {
  /** Seconds. */
  delay: number;
  zones: readonly DefenceItem[];
  /** Takes the place of all devices; "" for none. */
  sceneId: Id;
  /** All that can act; those with an action are chosen. */
  devices: readonly SceneListItem[];
}

export const offer = (chosen: Iterable<SceneListItem>): SceneListItem[] =>
  withSelectedActions(getDisplayDeviceArray([], "deviceLink", undefined, true), chosen);

export const sceneOf = ({ sceneId }: { sceneId: Id }) => AppData.sceneMap.get(String(sceneId));

/** What has left the home is left out. */
export const toStepDraft = (step: Step): StepDraft => ({
  delay: delayOf(step),
  zones: SceneDeviceLinkDecodeDefence(step),
  sceneId: step.filter(isSceneAction).findLast(sceneOf)?.sceneId ?? "",
  devices: offer(SceneDeviceLinkDecode(step)),
});

export function stepFrom({ delay, zones, sceneId, devices }: StepDraft): ActionListEntry[] {
  const scene = sceneOf({ sceneId });
  const acts: ActionListEntry[] = scene
    ? [{ type: "smartScene", sceneId: String(scene.sceneId) }]
    : newVersionDeviceLinkageActionList(devices);
  return [...SceneDeviceLinkEncodeDefence(zones), ...acts].map((entry) => ({ ...entry, delay }));
}
