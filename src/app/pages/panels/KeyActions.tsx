import { ActionList } from "#app/automation/ActionList";
import type { SceneListItem } from "#app/automation/editorItem";
import type { Navigator } from "#app/navigation/stack";
import { type ItemChoiceInputs, openItemChoice } from "#app/pages/editors/itemChoice/openItemChoice";

interface KeyActionsProps extends Pick<ItemChoiceInputs, "deviceType" | "gatewayDeviceKey" | "isContainType"> {
  navigator: Navigator;
  items: SceneListItem[];
  setItems(items: SceneListItem[]): void;
  /** Called for each change, because it needs the unsaved-changes prompt. */
  changed(): void;
  clause?: string;
  canReverse?: boolean;
}

/** Actions for the devices of a gateway that a button triggers: a list, and the row for adding more. */
export function KeyActions({ navigator, items, setItems, changed, clause, canReverse, ...offer }: KeyActionsProps) {
  const change = (next: SceneListItem[]) => {
    changed();
    setItems(next);
  };
  const add = () =>
    openItemChoice(navigator, { ...offer, selectedDevice: items, isShowScene: true, getDeviceArray: change });
  return <ActionList clause={clause} canReverse={canReverse} items={items} change={change} add={add} />;
}
