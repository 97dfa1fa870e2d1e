import type { CSSProperties, ReactNode } from "react";
import type { IconState } from "#app/picture/picture";
import { appText, textInContext } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { usePress } from "#app/widgets/hooks/usePress";
import { CardName } from "./CardName";
import { cardClasses, stateClasses } from "./cardClasses";

export interface CardCurrencyViewProps {
  /** The cloud may send `null` instead of omitting a name. */
  title?: string | null;
  /** Name of the icon. */
  leftImage?: string;
  /** State in which the icon is shown. Defaults to the icon's normal appearance. */
  look?: IconState;
  /** Called on a tap on the card; `rightClickAction` on a tap on its icon. */
  leftClickAction(): void;
  rightClickAction(): void;
  longPressAction?(): void;
  activeOpacity?: number;
  isShowRoom?: boolean;
  roomName?: string;
  isOffLine?: boolean;
  /** The state may be old: the card is pale, and screen readers read "unknown". */
  isStale?: boolean;
  offlineText?: string;
  /** Any string is treated as on: it means that the device has no on/off state. */
  switchState?: boolean | string;
  cardState?: string;
  /** Adds "off" for screen readers, if `cardState` doesn't contain it. */
  isOffAdded?: boolean;
  compWidth: number;
  /** The card opens settings and doesn't represent a device. */
  isSetting?: boolean;
  /**
   * A tap on the icon switches the device. Otherwise it does the same as one on the card, and screen readers skip it.
   */
  isSwitch?: boolean;
  /** A tap on the card switches the device: screen readers then read the new state. */
  isToggle?: boolean;
  /** Rendered after the icon, such as a spinner. */
  children?: ReactNode;
}

/** Width (px) of a card's icon and margins, which its name can't use. The stylesheet has the same values. */
const ICON_WIDTH = 59;

/** Card of a device, as lists on the home tab and in rooms show it. */
export function CardCurrencyView({
  title: name,
  leftImage,
  look,
  leftClickAction,
  rightClickAction,
  longPressAction = () => {},
  activeOpacity = 0.5,
  isShowRoom = false,
  roomName,
  isOffLine = false,
  isStale = false,
  offlineText = appText("离线"),
  switchState = false,
  cardState,
  isOffAdded = false,
  compWidth,
  isSetting = false,
  isSwitch = false,
  isToggle = false,
  children,
}: CardCurrencyViewProps) {
  const title = name ?? appText("显示的文字");
  const body = usePress(leftClickAction, longPressAction);
  const image = usePress(rightClickAction, longPressAction);
  const state = isSetting ? undefined : isOffLine ? offlineText : cardState;
  const spokenState =
    isStale && state ? [appText("未知")] : [isOffAdded && appText("关"), state?.replaceAll("|", appText("，"))];
  const spoken = [isShowRoom && roomName, title, ...spokenState].filter(Boolean);
  const classes = isSetting ? "card entry" : cardClasses({ look, switchState, isOffLine, isStale });
  const isOn = typeof switchState === "boolean" && !isStale ? switchState : undefined;
  const spokenPicture = isSwitch
    ? { "aria-label": `${title} ${textInContext("card", "开关").trim()}`, "aria-pressed": isOn }
    : { "aria-hidden": true, tabIndex: -1 };
  const height = compWidth / 2;
  // On a small phone, names such as "Table lamp" need a part of this space.
  const paddingLeft = compWidth < 137 ? 1 : 5;
  const style = { width: compWidth, height, "--pressed": activeOpacity } as CSSProperties;
  return (
    <div className={classes} style={style}>
      <button
        type="button"
        className="txt"
        aria-label={spoken.join(appText("，"))}
        aria-pressed={isToggle ? isOn : undefined}
        style={{ paddingLeft }}
        {...body}
      >
        {isShowRoom && <span className="one">{roomName}</span>}{" "}
        <CardName name={title} space={compWidth - ICON_WIDTH - paddingLeft} />{" "}
        {state && <i className={stateClasses(cardState)}>{state}</i>}
      </button>
      <button type="button" className="act" {...spokenPicture} {...image}>
        {leftImage && <Picture name={leftImage} look={look} isGround />}
        {children}
      </button>
    </div>
  );
}
