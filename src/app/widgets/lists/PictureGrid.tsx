import { appText } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import { SelectionMark } from "../controls/SelectionMark";
import "./PictureGrid.css";

export interface PictureGridProps {
  /** The pictures in their order on screen. A picture is identified by its index. */
  pictures: readonly string[];
  /** The titles below the pictures, which `appText` translates. */
  titles: readonly string[];
  /** Index of the selected picture. It may match none. */
  selected: number;
  choose(index: number): void;
  /** The pictures while they are selected, if they are different then. */
  chosenPictures?: readonly string[];
  /** Four framed pictures per row, or three with a mark: in the lower corner, or in the upper corner of a gray tile. */
  variant?: "framed" | "marked" | "tiled";
}

/** A grid of pictures to select one from. */
export const PictureGrid = ({
  pictures,
  titles,
  selected,
  choose,
  chosenPictures = pictures,
  variant = "framed",
}: PictureGridProps) => (
  <div className={`pictures ${variant}`}>
    {pictures.map((picture, index) => {
      const isSelected = index === selected;
      return (
        <button
          type="button"
          key={index}
          className={isSelected ? "sel" : ""}
          aria-pressed={isSelected}
          onClick={() => choose(index)}
        >
          <span className="frame">
            <Picture name={isSelected ? chosenPictures[index]! : picture} />
          </span>
          <span className="twolines">{appText(titles[index]!)}</span>
          {variant !== "framed" && <SelectionMark isSelected={isSelected} />}
        </button>
      );
    })}
  </div>
);
