import { terminalKeyPicture } from "#app/catalogue/panels/terminalKeyPicture";
import type { TerminalKey } from "#app/catalogue/panels/terminalPanel";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { usePress } from "#app/widgets/hooks/usePress";

/** Event handlers and state of a button on a panel. */
export interface KeyTouch {
  tap(): void;
  longPress?: (() => void) | undefined;
  /**
   * Whether the button is selected; `undefined` if the user can't select buttons here. `isPale` marks those that can't
   * be selected.
   */
  isSelected?: boolean | undefined;
  isPale?: boolean;
}

interface KeyTileProps extends KeyTouch {
  button: TerminalKey;
  /** CSS class for its size, if the buttons have different sizes. */
  sizeClass?: string;
  look?: "plain";
}

/** A button on the screen of a terminal. */
export const KeyTile = ({ button, sizeClass = "", look, tap, longPress, isSelected, isPale = false }: KeyTileProps) => (
  <button
    type="button"
    className={isPale ? `${sizeClass} pale` : sizeClass}
    aria-pressed={isSelected}
    {...usePress(tap, longPress)}
  >
    <Picture name={terminalKeyPicture(button)} {...(look && { look })} />
    <span className="one">{button.button_name}</span>
    {isSelected !== undefined && <SelectionMark isSelected={isSelected} />}
  </button>
);
