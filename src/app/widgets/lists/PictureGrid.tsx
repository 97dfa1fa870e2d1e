import { appText } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import { SelectionMark } from "../controls/SelectionMark";
import "./PictureGrid.css";

export interface PictureGridProps {
  /** In the order in which they are shown; a picture is chosen by its place in it. */
  pictures: readonly string[];
  /** What stands under them, shown through `appText`. */
  titles: readonly string[];
  /** The place of the chosen one; there may be none. */
  chosen: number;
  choose(place: number): void;
  /** What a picture looks like while it is chosen, where it changes. */
  chosenPictures?: readonly string[];
  /** Four framed pictures in a row, or three with a mark: in the lower corner, or in the upper one of a grey tile. */
  form?: "framed" | "marked" | "tiled";
}

/** Pictures to choose one from. */
export const PictureGrid = ({
  pictures,
  titles,
  chosen,
  choose,
  chosenPictures = pictures,
  form = "framed",
}: PictureGridProps) => (
  <div className={`pictures ${form}`}>
    {pictures.map((picture, place) => {
      const isChosen = place === chosen;
      return (
        <button
          type="button"
          key={place}
          className={isChosen ? "sel" : ""}
          aria-pressed={isChosen}
          onClick={() => choose(place)}
        >
          <span className="frame">
            <Picture name={isChosen ? chosenPictures[place]! : picture} />
          </span>
          <span className="twolines">{appText(titles[place]!)}</span>
          {form !== "framed" && <SelectionMark isSelected={isChosen} />}
        </button>
      );
    })}
  </div>
);
