import { Picture } from "#app/widgets/controls/Picture";

interface AddMethodRowProps {
  picture: string;
  title: string;
  note?: string;
  /** For a row that expands the content below it. */
  isUnfolded?: boolean;
  onPress(): void;
}

/** Row for a method to add a device. */
export const AddMethodRow = ({ picture, title, note, isUnfolded, onPress }: AddMethodRowProps) => (
  <div className="row item">
    <Picture name={picture} className="lead" />
    <button type="button" className="what" aria-expanded={isUnfolded} onClick={onPress}>
      <span className="one">{title}</span>
      {note && <i>{note}</i>}
    </button>
    <Picture name={isUnfolded ? "common_down" : "common_click_right"} className="go" />
  </div>
);
