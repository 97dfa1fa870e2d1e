import { noSceneSongs, sceneSongs, singerOf } from "#app/automation/sceneSongs";
import { textOf } from "#app/base/textOf";
import { Mark } from "#app/widgets/controls/Mark";
import { RefreshView } from "#app/widgets/frames/RefreshView";
import { useOpening } from "#app/widgets/hooks/useOpening";
import { actionForm } from "./actionForm";
import { songChoice } from "./songChoice";

/** The songs that people have set aside for scenes. */
export const SceneBackgroundMusic = actionForm(songChoice, ({ choice, choose }) => {
  const read = () => sceneSongs.read((songs) => choose(songChoice.offer(choice, songs)));
  useOpening(read);

  const { songs, place } = choice;
  if (songs?.length === 0) return <RefreshView text={noSceneSongs()} refresh={read} />;
  return songs?.map(({ media }, at) => (
    <button
      type="button"
      key={at}
      className="row songrow"
      aria-pressed={at === place}
      onClick={() => choose({ ...choice, place: at })}
    >
      <span className="one">
        {textOf(media["songName"])}
        {singerOf(media) && <small className="one">{singerOf(media)}</small>}
      </span>
      <Mark isSelected={at === place} />
    </button>
  ));
});
