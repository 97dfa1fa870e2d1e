import { appText } from "../translation/appText";
import { Picture } from "../widgets/controls/Picture";
import { useFolds } from "../widgets/hooks/useFolds";
import { SectionHead } from "../widgets/lists/SectionHead";
import { type ChooserSection, sectionsByRoom } from "../widgets/lists/sectionsByRoom";
import { ActionRow, ActionSwitch, stateAt } from "./ActionRow";
import { type DefenceItem, type EditorItem, type SceneListItem, sceneBlock, switched } from "./editorItem";
import { getDispalyRoomArray } from "./itemLists";
import { useActionHand } from "./useActionHand";

interface ActionListProps {
  items: readonly SceneListItem[];
  /** Only where zones can be armed and disarmed too. */
  zones?: readonly DefenceItem[];
  /** Gets all of both, as they are now. */
  change(items: SceneListItem[], zones: DefenceItem[]): void;
  /** Lets the user choose what is in the list. */
  add(): void;
}

const ZONES = "zones";

/** What devices and zones shall do, by room: switched at once, told in a sheet, deleted by a long press. */
export function ActionList({ items, zones = [], change, add }: ActionListProps) {
  const { foldOf, openAll } = useFolds();

  /** Each item becomes what `next` makes of it; what becomes nothing is gone. */
  const revise = (next: <T extends EditorItem>(item: T) => T | undefined) =>
    change(
      items.flatMap((item) => next(item) ?? []),
      zones.flatMap((zone) => next(zone) ?? []),
    );
  const turn = (some: readonly EditorItem[], state: "on" | "off") =>
    revise((item) => (some.includes(item) ? switched(item, state) : item));
  const { hand, asked } = useActionHand((item, next) => {
    if (!next) openAll();
    revise((other) => (other === item ? (next as typeof other | undefined) : other));
  });

  const section = ({ key, roomName = "", data }: ChooserSection<EditorItem>) => {
    const fold = foldOf(key);
    const switches = key === ZONES ? [] : data.filter((item) => sceneBlock(item).showSwitch);
    return (
      <section key={key}>
        <SectionHead name={roomName} {...fold}>
          {switches.length > 0 && (
            <ActionSwitch
              // That one is off tells more than that others are on.
              chosen={switches.some((item) => stateAt(item) === 1) ? 1 : 0}
              label={roomName}
              turn={(state) => turn(switches, state)}
            />
          )}
        </SectionHead>
        {fold.isOpen && (
          <div className="rows">
            {data.map((item, place) => (
              <ActionRow key={place} item={item} hand={hand} />
            ))}
          </div>
        )}
      </section>
    );
  };
  const addMore = () => {
    // What is added shall not hide in a closed section.
    openAll();
    add();
  };
  return (
    <>
      {zones.length > 0 && section({ key: ZONES, roomName: appText("防区"), data: [...zones] })}
      {sectionsByRoom(getDispalyRoomArray(items), items).map(section)}
      <button type="button" className="onemore" onClick={addMore}>
        <Picture name="common_add" />
        <span>{appText("添加设备")}</span>
      </button>
      {asked}
    </>
  );
}
