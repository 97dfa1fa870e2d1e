import { terminalKeyPicture } from "#app/catalogue/panels/terminalKeyPicture";
import type { TerminalKey } from "#app/catalogue/panels/terminalPanel";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { usePress } from "#app/widgets/hooks/usePress";

/** Event handlers and state of a button on a panel. */
export interface KeyTouch {
  tap(): void;
  hold?: (() => void) | undefined;
  /**
   * Whether the button is selected; `undefined` if the user can't select buttons here. `isPale` marks those that can't
   * be selected.
   */
  isChosen?: boolean | undefined;
  isPale?: boolean;
}

interface KeyTileProps extends KeyTouch {
  button: TerminalKey;
  /** CSS class for its size, if the buttons have different sizes. */
  form?: string;
  look?: "plain";
}

/** A button on the screen of a terminal. */
export const KeyTile = ({ button, form = "", look, tap, hold, isChosen, isPale = false }: KeyTileProps) => (
  <button type="button" className={isPale ? `${form} pale` : form} aria-pressed={isChosen} {...usePress(tap, hold)}>
    <Picture name={terminalKeyPicture(button)} {...(look && { look })} />
    <span className="one">{button.button_name}</span>
    {isChosen !== undefined && <SelectionMark isSelected={isChosen} />}
  </button>
);
