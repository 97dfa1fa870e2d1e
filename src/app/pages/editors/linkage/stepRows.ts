import {
  actionLabel,
  type EditorItem,
  existsInHome,
  itemRoomText,
  type SceneListItem,
  sceneBlockOf,
} from "#app/automation/editorItem";
import {
  newVersionDeviceLinkageActionList,
  SceneDeviceLinkDecode,
  SceneDeviceLinkDecodeDefence,
} from "#app/automation/SceneFormatUtil";
import { isDeviceAction, isSceneAction, isZoneAction, type Step } from "#app/automation/steps";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { sceneIcon } from "#app/pages/editors/scene/SceneIcon";
import { appText } from "#app/translation/appText";

/** A row of a step. */
export interface StepRow {
  item: EditorItem;
  note: string;
  text?: string | undefined;
  /** Returns the step with this item replaced by `next`, or removed if `next` is omitted. */
  replaceItem(next?: EditorItem): Step;
}

const zoneRows = (step: Step): StepRow[] =>
  step.filter(isZoneAction).flatMap((entry) =>
    SceneDeviceLinkDecodeDefence([entry]).map((item) => ({
      item,
      note: "",
      replaceItem: (next) =>
        next
          ? step.map((other) =>
              isZoneAction(other) && sameId(other.defenceId, entry.defenceId)
                ? { ...other, defenceState: next.function?.["defenceState"] }
                : other,
            )
          : step.filter((other) => other !== entry),
    })),
  );

const sceneRows = (step: Step): StepRow[] =>
  step.filter(isSceneAction).flatMap((entry) => {
    const scene = AppData.sceneMap.get(String(entry.sceneId));
    if (!scene) return [];
    const item = { name: scene.alias ?? "", icon: sceneIcon(scene.imageId), deviceModel: {} };
    return [{ item, note: "", replaceItem: () => step.filter((other) => other !== entry) }];
  });

function noteOf(item: SceneListItem): string {
  const action = sceneBlockOf(item).showAlert ? actionLabel(item)?.message : undefined;
  return [itemRoomText(item), action].filter(Boolean).join("\u00a0 ");
}

function deviceRows(step: Step): StepRow[] {
  const items = SceneDeviceLinkDecode(step.filter(isDeviceAction));
  const others = step.filter((entry) => !isDeviceAction(entry));
  return items.map((item) => {
    const { showSwitch, dlActionConfig } = sceneBlockOf(item);
    return {
      item,
      note: noteOf(item),
      text: showSwitch ? undefined : dlActionConfig?.[0]?.message,
      replaceItem(next) {
        const changed = items.flatMap((other) =>
          other === item ? ((next as SceneListItem | undefined) ?? []) : other,
        );
        return [...others, ...newVersionDeviceLinkageActionList(changed.filter(existsInHome))];
      },
    };
  });
}

/**
 * Returns the rows of a step: zones, a scene, devices. Deleted ones have no row, but a step always has at least one, so
 * that the user can delete it.
 */
export function rowsOf(step: Step): StepRow[] {
  const rows = [...zoneRows(step), ...sceneRows(step), ...deviceRows(step)];
  if (rows.length > 0) return rows;
  const item = { name: appText("未知设备"), icon: "unknown_device", deviceModel: {} };
  return [{ item, note: "", replaceItem: () => [] }];
}
