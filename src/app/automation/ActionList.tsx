import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useCollapsibleSections } from "#app/widgets/hooks/useCollapsibleSections";
import { SectionHead } from "#app/widgets/lists/SectionHead";
import { type ChooserSection, sectionsByRoom } from "#app/widgets/lists/sectionsByRoom";
import { ActionRow, ActionSwitch, stateAt } from "./ActionRow";
import {
  type DefenceItem,
  type EditorItem,
  isToggleAction,
  type SceneListItem,
  type SwitchMode,
  sceneBlock,
  switched,
} from "./editorItem";
import { getDispalyRoomArray } from "./itemLists";
import { SentenceHeading } from "./SentenceHeading";
import { StaticItemRow } from "./StaticItemRow";
import { useActionHandlers } from "./useActionHandlers";

interface ActionListProps {
  items: readonly SceneListItem[];
  /** Only where zones can be armed and disarmed too. */
  zones?: readonly DefenceItem[];
  /** Only where indoor units can sound an alarm. */
  indoor?: readonly SceneListItem[];
  /** Gets all of them, as they are now. */
  change(items: SceneListItem[], zones: DefenceItem[], indoor: SceneListItem[]): void;
  /** Lets the user choose what is in the list. */
  add(): void;
  /** Words that the list follows, with a plus; without them a button below it adds. */
  clause?: string;
  /** Channels can also change from on to off or back; then a room shows what all in it do, if it is the same. */
  canReverse?: boolean;
}

/** Sections above those of the rooms, which aren't switched as a whole. */
const ZONES = "zones";
const INDOOR = "indoor";

/** What the buttons of a room show: that one is off tells more than that others are on. */
const anyOff = (items: readonly EditorItem[]): number => (items.some((item) => stateAt(item) === 1) ? 1 : 0);
/** Or only what all of them do: to change, off, else on. */
function whatAllDo(items: readonly EditorItem[]): number | undefined {
  const places = new Set(items.map((item) => (isToggleAction(item) ? 2 : stateAt(item) === 1 ? 1 : 0)));
  return places.size === 1 ? [...places][0] : undefined;
}

const alarmText = ({ deviceModel, function: action = {} }: EditorItem): string =>
  deviceModel.attachInfo?.defence.alarmObject?.(action).message ?? "";

/** What devices and zones shall do, by room: switched at once, told in a sheet, deleted by a long press. */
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

  /** Each item becomes what `next` makes of it; what becomes nothing is gone. */
  const revise = (next: <T extends EditorItem>(item: T) => T | undefined) =>
    change(
      items.flatMap((item) => next(item) ?? []),
      zones.flatMap((zone) => next(zone) ?? []),
      indoor.flatMap((unit) => next(unit) ?? []),
    );
  const turn = (some: readonly EditorItem[], state: SwitchMode) => {
    const able = state === "reverse" ? some.filter((item) => sceneBlock(item).supportReverse) : some;
    revise((item) => (able.includes(item) ? switched(item, state) : item));
  };
  const { hand, asked } = useActionHandlers((item, next) => {
    if (!next) openAll();
    revise((other) => (other === item ? (next as typeof other | undefined) : other));
  });

  const section = ({ key, roomName = "", data }: ChooserSection<EditorItem>) => {
    const fold = foldOf(key);
    const switches = key === ZONES || key === INDOOR ? [] : data.filter((item) => sceneBlock(item).showSwitch);
    return (
      <section key={key}>
        <SectionHead name={roomName} {...fold}>
          {switches.length > 0 && (
            <ActionSwitch
              chosen={canReverse ? whatAllDo(data) : anyOff(switches)}
              label={roomName}
              canReverse={canReverse && switches.some((item) => sceneBlock(item).supportReverse)}
              turn={(state) => turn(switches, state)}
            />
          )}
        </SectionHead>
        {fold.isOpen && (
          <div className="rows">
            {data.map((item, place) =>
              key === INDOOR ? (
                <StaticItemRow key={place} item={item} told={alarmText(item)} longPress={hand.longPress} />
              ) : (
                <ActionRow key={place} item={item} hand={hand} canReverse={canReverse} />
              ),
            )}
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
      {asked}
    </>
  );
}
