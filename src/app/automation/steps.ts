import { groupBy } from "#app/base/groupBy";
import { recordsIn } from "#app/base/parseJson";
import type { ActionListEntry, DeviceAction, SceneAction, SceneRecord, ZoneAction } from "#app/base/records";
import { AppData } from "#app/model/AppData";

/** The actions that a linkage executes at the same time: zones, then a scene or devices. All have the same delay. */
export type Step = readonly ActionListEntry[];

export const isZoneAction = (entry: ActionListEntry): entry is ZoneAction => entry.type === "defence";
/** Whether the action runs a scene. */
export const isSceneAction = (entry: ActionListEntry): entry is SceneAction => entry.type === "smartScene";
export const isDeviceAction = (entry: ActionListEntry): entry is DeviceAction =>
  !isZoneAction(entry) && !isSceneAction(entry);

export const delayOf = (step: Step): number => Number(step[0]?.delay) || 0;

const entriesIn = (actionList: unknown) => recordsIn(actionList) as unknown as ActionListEntry[];

/**
 * Returns the zone actions of a scene or linkage, including those of the scenes that it runs. `above` contains the
 * scenes that run this one.
 */
export function zoneActionsOf(scene: SceneRecord, above: readonly SceneRecord[] = []): ZoneAction[] {
  const path = [...above, scene];
  return entriesIn(scene.actionList).flatMap((entry) => {
    if (isZoneAction(entry)) return entry;
    const nested = isSceneAction(entry) && AppData.sceneMap.get(String(entry.sceneId));
    return nested && !path.includes(nested) ? zoneActionsOf(nested, path) : [];
  });
}

/** Returns the steps of a stored list, sorted by their numbers. */
export const stepsOf = (actionList: unknown): Step[] =>
  [...groupBy(entriesIn(actionList), ({ sort }) => Number(sort) || 0)]
    .sort(([a], [b]) => a - b)
    .map(([, step]) => step);

export const actionListOf = (steps: readonly Step[]): ActionListEntry[] =>
  steps.flatMap((step, index) => step.map((entry) => ({ ...entry, sort: String(index) })));

/** Returns the steps with the one at this index replaced or added. Empty steps are removed. */
export const replaceStep = (steps: readonly Step[], index: number, step: Step): Step[] =>
  Object.assign([...steps], { [index]: step }).filter(({ length }) => length > 0);
