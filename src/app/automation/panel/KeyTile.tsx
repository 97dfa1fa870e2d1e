import { terminalKeyPicture } from "#app/catalogue/panels/terminalKeyPicture";
import type { TerminalKey } from "#app/catalogue/panels/terminalPanel";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { usePress } from "#app/widgets/hooks/usePress";

/** What a touch does to a key. */
export interface KeyTouch {
  tap(): void;
  hold?: (() => void) | undefined;
  /** Where keys are chosen: whether this one is; those that can't be are pale. */
  isChosen?: boolean | undefined;
  isPale?: boolean;
}

interface KeyTileProps extends KeyTouch {
  button: TerminalKey;
  /** Its size, where they differ. */
  form?: string;
  look?: "plain";
}

/** A key on the screen of a terminal. */
export const KeyTile = ({ button, form = "", look, tap, hold, isChosen, isPale = false }: KeyTileProps) => (
  <button type="button" className={isPale ? `${form} pale` : form} aria-pressed={isChosen} {...usePress(tap, hold)}>
    <Picture name={terminalKeyPicture(button)} {...(look && { look })} />
    <span className="one">{button.button_name}</span>
    {isChosen !== undefined && <SelectionMark isSelected={isChosen} />}
  </button>
);
