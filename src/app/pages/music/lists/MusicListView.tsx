import { asString } from "#app/base/asString";
import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { opener } from "#app/navigation/opener";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { PagedListView } from "#app/widgets/lists/PagedListView";
import { MusicEntry } from "./MusicEntry";
import { musicLists } from "./musicLists";
import { useMusicList } from "./useMusicList";
import { useMusicPlayback } from "./useMusicPlayback";

interface MusicListViewProps {
  navigator: Navigator;
  /** Name of the list in `musicLists`. */
  name: string;
  /** The entry that opened the list. */
  item?: Fields;
  /** The room in which the music plays. */
  deviceData: Fields;
}

/** CSS classes of the container, for entries that aren't rows. */
const CONTAINER_CLASSES: Record<string, string | undefined> = {
  tiles: "squares",
  labels: "labels",
  pairs: "labels pairs",
};
const NOTHING = {};

/** Any music list. A tap on an entry opens the next list or plays the entry. */
export function MusicListView({ navigator, name, item = NOTHING, deviceData }: MusicListViewProps) {
  const kind = musicLists[name]!;
  const { section, look, opens } = kind;
  const { list, hasNone } = useMusicList(kind, item, deviceData["roomId"]);
  const { play, add, overlay } = useMusicPlayback(deviceData["roomId"], kind.play);

  const tap = (entry: Fields) => {
    if (!opens) play(entry);
    else {
      const titleName = asString(entry[kind.name!]);
      opener(opens)(navigator, { item: entry, titleName, deviceData });
    }
  };
  const row = (entry: Fields, index: number) => (
    <MusicEntry key={index} kind={kind} entry={entry} tap={() => tap(entry)} add={add && (() => add(entry))} />
  );
  const sectionRow = (record: Fields, index: number) => (
    <section key={index}>
      <h2 className="barred">{asString(record[section!.name])}</h2>
      <div className={CONTAINER_CLASSES[look]}>{recordsIn(record[section!.entries]).map(row)}</div>
    </section>
  );

  return (
    <div className="musiclist">
      {hasNone ? (
        <NoneInfoView imageSource="none_music" info={appText("暂无数据")} />
      ) : (
        <PagedListView
          list={list}
          row={section ? sectionRow : row}
          className={section ? undefined : CONTAINER_CLASSES[look]}
          ahead={0.5}
        />
      )}
      {overlay}
    </div>
  );
}
