import { type MouseEvent, type ReactNode, useContext, useEffect, useRef } from "react";
import { createPortal } from "react-dom";
import { afterPaint } from "#app/base/afterPaint";
import { pressBackKey } from "#app/navigation/backKey";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { fullScreen } from "#app/platform/fullScreen";
import { useLeaveGuard } from "../hooks/useLeaveGuard";
import { useStatusBarDim } from "../hooks/useStatusBarColor";

export interface OverlayProps {
  children: ReactNode;
  /** "top" lies above every other overlay, also when raised from inside a sheet. */
  layer?: "screen" | "top";
  /** Colour of the ground: 50 %, 30 %, 19 % or not dimmed. */
  dim?: "dark" | "light" | "faint" | "none";
  /** A tap on the ground. */
  onGround?(): void;
  /** The back key; without it, whatever lies below is asked. */
  leave?(): void;
}

const GROUND = { dark: "dim", light: "dim light", faint: "dim faint", none: "dim clear" };
/** What each leaves of the light. */
const LIGHT = { dark: 0.5, light: 0.7, faint: 0.81, none: 1 };

/** A tap on the ground leaves the focus where it is: whoever hears of the tap may ask which field has it. */
const keepFocus = (event: MouseEvent) => event.target === event.currentTarget && event.preventDefault();

const open = new Set<Element>();

/** Escape is the back key of a keyboard, wherever that is: what had the focus may have gone. The page below doesn't hear it. */
const leaveByEscape = (event: KeyboardEvent) => {
  if (event.key !== "Escape" || event.isComposing || open.size === 0) return;
  event.preventDefault();
  pressBackKey();
};

/** Only the uppermost overlay answers to the keyboard and to screen readers, else the screens do. */
function reachTop(): void {
  const top = [...document.querySelectorAll(".overlay")].findLast((box) => open.has(box));
  for (const box of open) box.toggleAttribute("inert", box !== top);
  document.getElementById("screens")?.toggleAttribute("inert", top !== undefined);
}

/** Where the keyboard goes on once what was under the overlay is painted, unless another overlay opens first. */
let left: Element | null = null;

function goBack(): void {
  reachTop();
  (left as HTMLElement | null)?.focus({ preventScroll: true });
  left = null;
}

function OpenOverlay({ children, layer = "screen", dim = "dark", onGround, leave }: OverlayProps) {
  useLeaveGuard(leave);
  useStatusBarDim(LIGHT[dim]);
  const place = useRef<HTMLDivElement>(null);
  useEffect(() => {
    fullScreen.leave();
    const box = place.current!;
    const focused = document.activeElement;
    const before = left ?? focused;
    left = null;
    if (!box.contains(focused)) box.focus({ preventScroll: true });
    open.add(box);
    document.addEventListener("keydown", leaveByEscape);
    reachTop();
    return () => {
      open.delete(box);
      // What lay in another overlay may have gone with it.
      if (before?.isConnected) left = before;
      // What was under the overlay is to be seen first: freeing a page costs the browser a look at all of it.
      afterPaint(goBack);
    };
  }, []);
  return createPortal(
    <div className="overlay" ref={place} tabIndex={-1} onMouseDown={keepFocus}>
      <div className={GROUND[dim]} onMouseDown={keepFocus} onClick={onGround} aria-hidden />
      {children}
    </div>,
    document.getElementById(`overlay-${layer}`) ?? document.body,
  );
}

/**
 * Draws above the whole screen stack, whichever page raised it. It waits while another page lies over that one, opened by
 * a tap on a notification: its user is free.
 */
export const Overlay = (props: OverlayProps) => (useContext(CoveredContext) ? null : <OpenOverlay {...props} />);
