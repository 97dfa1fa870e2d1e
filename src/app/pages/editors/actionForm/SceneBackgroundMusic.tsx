import { noSceneSongsText, sceneSongs, singerOf } from "#app/automation/sceneSongs";
import { asString } from "#app/base/asString";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { RefreshView } from "#app/widgets/frames/RefreshView";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { actionForm } from "./actionForm";
import { songChoice } from "./songChoice";

/** The songs that the user has saved for scenes. */
export const SceneBackgroundMusic = actionForm(songChoice, ({ choice, choose, restore }) => {
  const read = () => sceneSongs.read((songs) => restore(songChoice.offer(choice, songs)));
  useOnMount(read);

  const { songs, index: place } = choice;
  if (songs?.length === 0) return <RefreshView text={noSceneSongsText()} refresh={read} />;
  return songs?.map(({ media }, index) => (
    <button
      type="button"
      key={index}
      className="row songrow"
      aria-pressed={index === place}
      onClick={() => choose({ ...choice, index: index })}
    >
      <span className="one">
        {asString(media["songName"])}
        {singerOf(media) && <small className="one">{singerOf(media)}</small>}
      </span>
      <SelectionMark isSelected={index === place} />
    </button>
  ));
});
