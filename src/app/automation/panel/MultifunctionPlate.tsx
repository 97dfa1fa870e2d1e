import { Fragment, type ReactNode } from "react";
import { EMPTY, SCREEN_SCENE } from "#app/catalogue/panels/MultifunctionPanelConstants";
import { cellsOf, keyAt, type PanelScreen } from "#app/catalogue/panels/multifunctionPanel";
import { gatewayFourInchSceneIcon } from "#app/catalogue/panels/panelIcons";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { usePress } from "#app/widgets/hooks/usePress";
import { PanelFace } from "./PanelCarousel";
import "./MultifunctionPlate.css";

/** The keys at both sides that can be felt; they can't be configured. */
const MultifunctionPanelKeyStrip = () => (
  <span className="strip">
    {[0, 1, 2, 3].map((place) => (
      <i key={place}>
        <Picture name="favorite" />
      </i>
    ))}
  </span>
);

interface MultifunctionPlateProps {
  /** The bar that names the screen, or nothing where there is no screen yet. */
  bar?: ReactNode;
  children: ReactNode;
}

/** A multifunction panel; between its own keys lies what it shows. */
export const MultifunctionPlate = ({ bar, children }: MultifunctionPlateProps) => (
  <PanelFace form="multi">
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
  /** Draws the key at a place; a large one has a form. */
  children(slot: number, form: string): ReactNode;
}

export const ScreenKeys = ({ screen, children }: ScreenKeysProps) =>
  cellsOf(screen).map(({ slot, form = "" }) => <Fragment key={slot}>{children(slot, form)}</Fragment>);

interface ScreenKeyProps {
  screen: PanelScreen;
  /** Without it, it is the bar that names the screen. */
  slot?: number;
  form?: string;
  /** Where keys are chosen: whether this one is. */
  isChosen?: boolean | undefined;
  tap(): void;
  hold?: (() => void) | undefined;
}

export function MultifunctionPanelSingleScreenButton({ screen, slot, form = "", isChosen, tap, hold }: ScreenKeyProps) {
  const { button_name: name, button_icon: icon = 0 } = slot === undefined ? {} : keyAt(screen, slot);
  const isPictured = name && screen.screen_name === SCREEN_SCENE;
  return (
    <button type="button" className={form} aria-pressed={isChosen} {...usePress(tap, hold)}>
      {isPictured && <Picture name={gatewayFourInchSceneIcon[icon] ?? gatewayFourInchSceneIcon[1]!} />}
      <span className="one">{name ?? appText(slot === undefined ? screen.screen_name : EMPTY)}</span>
      {isChosen !== undefined && <SelectionMark isSelected={isChosen} />}
    </button>
  );
}
