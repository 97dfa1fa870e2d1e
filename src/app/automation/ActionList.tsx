import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useCollapsibleSections } from "#app/widgets/hooks/useCollapsibleSections";
import { SectionHead } from "#app/widgets/lists/SectionHead";
import { type ChooserSection, sectionsByRoom } from "#app/widgets/lists/sectionsByRoom";
import { ActionRow, ActionSwitch, actionButtonIndex } from "./ActionRow";
import {
  type DefenceItem,
  type EditorItem,
  isToggleAction,
  type SceneListItem,
  type SwitchMode,
  sceneBlockOf,
  withSwitchAction,
} from "./editorItem";
import { getDispalyRoomArray } from "./itemLists";
import { SentenceHeading } from "./SentenceHeading";
import { StaticItemRow } from "./StaticItemRow";
import { useActionHandlers } from "./useActionHandlers";

interface ActionListProps {
  items: readonly SceneListItem[];
  /** Zones to arm or disarm. Omit if the editor doesn't offer any. */
  zones?: readonly DefenceItem[];
  /** Indoor stations that sound an alarm. Omit if the editor doesn't offer any. */
  indoor?: readonly SceneListItem[];
  /** Called after each change, with the complete lists. */
  change(items: SceneListItem[], zones: DefenceItem[], indoor: SceneListItem[]): void;
  /** Called by the add button: lets the user select devices and zones. */
  add(): void;
  /** Heading with a plus button. If omitted, there is an add button below the list. */
  clause?: string;
  /**
   * Also offers to toggle channels. The buttons of a room then show an action only if all its items have the same one.
   */
  canReverse?: boolean;
}

/** Keys of the sections above the rooms. Unlike rooms, these have no buttons that switch all their items together. */
const ZONES = "zones";
const INDOOR = "indoor";

/**
 * Returns the index of a room's selected button: 1 (off) if any item is switched off, because that is more informative,
 * otherwise 0 (on).
 */
const anyOff = (items: readonly EditorItem[]): number => (items.some((item) => actionButtonIndex(item) === 1) ? 1 : 0);
/**
 * Returns the index of the button for the action that all items have (0: on, 1: off, 2: toggle), or `undefined` if
 * their actions differ.
 */
function commonActionIndex(items: readonly EditorItem[]): number | undefined {
  const places = new Set(items.map((item) => (isToggleAction(item) ? 2 : actionButtonIndex(item) === 1 ? 1 : 0)));
  return places.size === 1 ? [...places][0] : undefined;
}

const alarmText = ({ deviceModel, function: action = {} }: EditorItem): string =>
  deviceModel.attachInfo?.defence.alarmObject?.(action).message ?? "";

/**
 * An editable list of actions for devices and zones, by room. Buttons switch an item directly, a tap on its name opens
 * the action sheet, a long press deletes it.
 */
export function ActionList({
  items,
  zones = [],
  indoor = [],
  change,
  add,
  clause,
  canReverse = false,
}: ActionListProps) {
  const { foldOf, openAll } = useCollapsibleSections();

  /** Replaces each item by the result of `update`, and removes it if that is `undefined`. */
  const updateItems = (update: <T extends EditorItem>(item: T) => T | undefined) =>
    change(
      items.flatMap((item) => update(item) ?? []),
      zones.flatMap((zone) => update(zone) ?? []),
      indoor.flatMap((unit) => update(unit) ?? []),
    );
  const switchItems = (targets: readonly EditorItem[], state: SwitchMode) => {
    const switchable = state === "reverse" ? targets.filter((item) => sceneBlockOf(item).supportReverse) : targets;
    updateItems((item) => (switchable.includes(item) ? withSwitchAction(item, state) : item));
  };
  const { handlers, dialogs } = useActionHandlers((item, next) => {
    if (!next) openAll();
    updateItems((other) => (other === item ? (next as typeof other | undefined) : other));
  });

  const section = ({ key, roomName = "", data }: ChooserSection<EditorItem>) => {
    const fold = foldOf(key);
    const switches = key === ZONES || key === INDOOR ? [] : data.filter((item) => sceneBlockOf(item).showSwitch);
    return (
      <section key={key}>
        <SectionHead name={roomName} {...fold}>
          {switches.length > 0 && (
            <ActionSwitch
              selected={canReverse ? commonActionIndex(data) : anyOff(switches)}
              label={roomName}
              canReverse={canReverse && switches.some((item) => sceneBlockOf(item).supportReverse)}
              choose={(state) => switchItems(switches, state)}
            />
          )}
        </SectionHead>
        {fold.isOpen && (
          <div className="rows">
            {data.map((item, index) =>
              key === INDOOR ? (
                <StaticItemRow key={index} item={item} text={alarmText(item)} longPress={handlers.longPress} />
              ) : (
                <ActionRow key={index} item={item} handlers={handlers} canReverse={canReverse} />
              ),
            )}
          </div>
        )}
      </section>
    );
  };
  const addMore = () => {
    // Expand all sections: otherwise a collapsed one could hide the added items.
    openAll();
    add();
  };
  return (
    <>
      {clause && <SentenceHeading title={clause} add={addMore} />}
      {zones.length > 0 && section({ key: ZONES, roomName: appText("防区"), data: [...zones] })}
      {indoor.length > 0 && section({ key: INDOOR, roomName: appText("室内机"), data: [...indoor] })}
      {sectionsByRoom(getDispalyRoomArray(items), items).map(section)}
      {!clause && (
        <button type="button" className="onemore" onClick={addMore}>
          <Picture name="common_add" />
          <span>{appText("添加设备")}</span>
        </button>
      )}
      {dialogs}
    </>
  );
}
