import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { Text_Input } from "#app/widgets/inputs/Text_Input";
import "./IconNameHeader.css";

interface IconNameHeaderProps {
  picture: string;
  /** Opens the icon selection. If omitted, the icon is fixed. */
  choosePicture?: (() => void) | undefined;
  name: string;
  placeholder: string;
  /** Hint about valid names. */
  note?: string | undefined;
  /** Called with the new name. If omitted, the name is fixed. */
  rename?: ((name: string) => void) | undefined;
}

/** The header of an editor, with icon and name. */
export const IconNameHeader = ({ picture, choosePicture, name, placeholder, note, rename }: IconNameHeaderProps) => (
  <div className="rows crest">
    {choosePicture ? (
      <button type="button" className="face hit" aria-label={appText("选择图标")} onClick={choosePicture}>
        <Picture name={picture} />
        <Picture name="common_edit" className="edit" />
      </button>
    ) : (
      <span className="face">
        <Picture name={picture} look="plain" />
      </span>
    )}
    {rename ? (
      <Text_Input message={name} placeholder={placeholder} label={placeholder} onValueChanged={rename} />
    ) : (
      <b>{name}</b>
    )}
    {rename && note && <small>{note}</small>}
  </div>
);
