import { Fragment, type ReactNode } from "react";
import { EMPTY, SCREEN_SCENE } from "#app/catalogue/panels/MultifunctionPanelConstants";
import { cellsOfScreen, keyAt, type PanelScreen } from "#app/catalogue/panels/multifunctionPanel";
import { gatewayFourInchSceneIcon } from "#app/catalogue/panels/panelIcons";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { usePress } from "#app/widgets/hooks/usePress";
import { PanelFace } from "./PanelCarousel";
import "./MultifunctionFace.css";

/** The physical buttons at both sides, which can't be configured. */
const MultifunctionPanelKeyStrip = () => (
  <span className="strip">
    {[0, 1, 2, 3].map((index) => (
      <i key={index}>
        <Picture name="favorite" />
      </i>
    ))}
  </span>
);

interface MultifunctionPlateProps {
  /** The bar with the screen's name. Omit if there is no screen yet. */
  bar?: ReactNode;
  children: ReactNode;
}

/** A multifunction panel: the physical buttons, with the screen between them. */
export const MultifunctionFace = ({ bar, children }: MultifunctionPlateProps) => (
  <PanelFace layoutClass="multi">
    <MultifunctionPanelKeyStrip />
    <div className={bar ? "middle" : "middle bare"}>
      {bar ? <div>{children}</div> : children}
      {bar}
    </div>
    <MultifunctionPanelKeyStrip />
  </PanelFace>
);

interface ScreenKeysProps {
  screen: PanelScreen;
  /** Renders the button in this slot. `sizeClass` is the CSS class for large buttons. */
  children(slot: number, sizeClass: string): ReactNode;
}

export const ScreenKeys = ({ screen, children }: ScreenKeysProps) =>
  cellsOfScreen(screen).map(({ slot, sizeClass = "" }) => <Fragment key={slot}>{children(slot, sizeClass)}</Fragment>);

interface ScreenKeyProps {
  screen: PanelScreen;
  /** Omit for the bar with the screen's name. */
  slot?: number;
  sizeClass?: string;
  /** Whether the button is selected; `undefined` if the user can't select buttons here. */
  isSelected?: boolean | undefined;
  tap(): void;
  longPress?: (() => void) | undefined;
}

export function MultifunctionPanelSingleScreenButton({
  screen,
  slot,
  sizeClass = "",
  isSelected,
  tap,
  longPress,
}: ScreenKeyProps) {
  const { button_name: name, button_icon: icon = 0 } = slot === undefined ? {} : keyAt(screen, slot);
  const isPictured = name && screen.screen_name === SCREEN_SCENE;
  return (
    <button type="button" className={sizeClass} aria-pressed={isSelected} {...usePress(tap, longPress)}>
      {isPictured && <Picture name={gatewayFourInchSceneIcon[icon] ?? gatewayFourInchSceneIcon[1]!} />}
      <span className="one">{name ?? appText(slot === undefined ? screen.screen_name : EMPTY)}</span>
      {isSelected !== undefined && <SelectionMark isSelected={isSelected} />}
    </button>
  );
}
