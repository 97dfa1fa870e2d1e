import type { CSSProperties, ReactNode } from "react";
import type { IconState } from "#app/picture/picture";
import { appText, textAbout } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { usePress } from "#app/widgets/hooks/usePress";
import { CardName } from "./CardName";
import { cardClasses, stateClasses } from "./cardClasses";

export interface CardCurrencyViewProps {
  title?: string;
  /** Name of the state picture. */
  leftImage?: string;
  /** How the picture looks in this state; its own look unless given. */
  look?: IconState;
  /** A tap on the card, a tap on its state picture. */
  leftClickAction(): void;
  rightClickAction(): void;
  longPressAction?(): void;
  activeOpacity?: number;
  isShowRoom?: boolean;
  roomName?: string;
  isOffLine?: boolean;
  offlineText?: string;
  /** Any text counts as on: it says that there is no on or off. */
  switchState?: boolean | string;
  cardState?: string;
  compWidth?: number;
  /** An entry that leads to settings instead of a device. */
  isSetting?: boolean;
  /** A tap on the picture switches the device; else it does the same as one on the card, which is announced once. */
  isSwitch?: boolean;
  /** Lies round the picture. */
  children?: ReactNode;
}

/** Stands for one device in the lists of the home. */
export function CardCurrencyView({
  title = appText("显示的文字"),
  leftImage,
  look,
  leftClickAction,
  rightClickAction,
  longPressAction = () => {},
  activeOpacity = 0.5,
  isShowRoom = false,
  roomName,
  isOffLine = false,
  offlineText = appText("离线"),
  switchState = false,
  cardState,
  compWidth,
  isSetting = false,
  isSwitch = false,
  children,
}: CardCurrencyViewProps) {
  const body = usePress(leftClickAction, longPressAction);
  const image = usePress(rightClickAction, longPressAction);
  const state = isSetting ? undefined : isOffLine ? offlineText : cardState;
  const spoken = [isShowRoom && roomName, title, state?.replaceAll("|", appText("，"))].filter(Boolean);
  const classes = isSetting ? "card entry" : cardClasses({ look, switchState, isOffLine });
  const spokenPicture = isSwitch
    ? {
        "aria-label": `${title} ${textAbout("card", "开关").trim()}`,
        "aria-pressed": typeof switchState === "boolean" ? switchState : undefined,
      }
    : { "aria-hidden": true, tabIndex: -1 };
  const height = compWidth && compWidth / 2;
  const style = { width: compWidth, height, "--pressed": activeOpacity } as CSSProperties;
  return (
    <div className={classes} style={style}>
      <button type="button" className="txt" aria-label={spoken.join(appText("，"))} {...body}>
        {isShowRoom && <span className="one">{roomName}</span>} <CardName name={title} />{" "}
        {state && <i className={stateClasses(cardState)}>{state}</i>}
      </button>
      <button type="button" className="act" {...spokenPicture} {...image}>
        {leftImage && <Picture name={leftImage} look={look} />}
        {children}
      </button>
    </div>
  );
}
