import { type MouseEvent, type ReactNode, useContext, useEffect, useRef } from "react";
import { createPortal } from "react-dom";
import { afterPaint } from "#app/base/afterPaint";
import { pressBackKey } from "#app/navigation/backKey";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { fullScreen } from "#app/platform/fullScreen";
import { useLeaveGuard } from "../hooks/useLeaveGuard";
import { useStatusBarDim } from "../hooks/useStatusBarColor";
import { moveByArrows } from "./moveByArrows";

export interface OverlayProps {
  children: ReactNode;
  /** "top" is above all other overlays, even if rendered inside a bottom sheet. */
  layer?: "screen" | "top";
  /** How much the backdrop dims the page: 50 %, 30 %, 19 % or not at all. */
  dim?: "dark" | "light" | "faint" | "none";
  /** Called on a tap on the backdrop. */
  onGround?(): void;
  /** Called by the back key. If omitted, the back key is handled by what is below the overlay. */
  onBack?(): void;
}

const BACKDROP_CLASSES = { dark: "dim", light: "dim light", faint: "dim faint", none: "dim clear" };
/** Remaining brightness of the page for each `dim`. */
const BRIGHTNESS = { dark: 0.5, light: 0.7, faint: 0.81, none: 1 };

/** Keeps the focus on a tap on the backdrop, because the handler of the tap may check which field has it. */
const keepFocus = (event: MouseEvent) => event.target === event.currentTarget && event.preventDefault();

const openOverlays = new Set<Element>();

/**
 * Makes Escape the back key. It is handled for the whole document, because the focused element may have been removed.
 * `preventDefault` keeps the page below from handling it too.
 */
const leaveByEscape = (event: KeyboardEvent) => {
  if (event.key !== "Escape" || event.isComposing || openOverlays.size === 0) return;
  event.preventDefault();
  pressBackKey();
};

const topOverlay = () => [...document.querySelectorAll(".overlay")].findLast((box) => openOverlays.has(box));

/** Makes only the topmost overlay accessible to the keyboard and screen readers. */
function updateInert(): void {
  const top = topOverlay();
  for (const box of openOverlays) box.toggleAttribute("inert", box !== top);
}

/** Makes the screens accessible if no overlay is open. Called after a paint: the browser then styles the whole page again. */
const updateScreensInert = () => document.getElementById("screens")?.toggleAttribute("inert", openOverlays.size > 0);

/** Gets the focus back once the page below the overlay has painted, unless another overlay opens first. */
let focusTarget: Element | null = null;

/** The button in each covered page that had the focus. */
const lastButtons = new WeakMap<Element, HTMLButtonElement>();

/** Call this when a page is covered, so that the same button has the focus when the page returns. */
export function rememberFocus(focused = document.activeElement): void {
  const page = focused?.closest("main");
  if (page && focused instanceof HTMLButtonElement) lastButtons.set(page, focused);
}

/** Moves the focus to the visible page: to its last button, or to its title, which screen readers then read. */
function focusPage(): void {
  const page = document.querySelector("main:not([inert])");
  if (!page || page.contains(document.activeElement)) return;
  lastButtons.get(page)?.focus({ preventScroll: true });
  lastButtons.delete(page);
  const title = page.querySelector<HTMLElement>("h1:not([inert] *)");
  if (!title || page.contains(document.activeElement)) return;
  title.tabIndex = -1;
  title.focus({ preventScroll: true });
}

/** Moves the focus into an overlay: to its dialog or list, which screen readers then read. */
function focusOverlay(box: Element): void {
  if (box.contains(document.activeElement)) return;
  const dialog = box.querySelector<HTMLElement>("[role$=dialog], [role=menu], [role=listbox]") ?? (box as HTMLElement);
  dialog.tabIndex = -1;
  dialog.focus({ preventScroll: true });
}

/** Returns the focus to the element that had it, or moves it to the visible overlay or page. */
function restoreFocus(): void {
  updateInert();
  updateScreensInert();
  (focusTarget as HTMLElement | null)?.focus({ preventScroll: true });
  // Another page may have covered its page.
  if (focusTarget !== document.activeElement) rememberFocus(focusTarget);
  focusTarget = null;
  const top = topOverlay();
  if (top) focusOverlay(top);
  else focusPage();
}

/**
 * Call this when a page or its title has appeared, or when the element with the focus disappears. Returns a function
 * that cancels it.
 */
export function restoreFocusLater(): () => void {
  // In the second frame, the page may show its loading overlay: screen readers would read the title before and after it.
  let cancel = afterPaint(() => {
    cancel = afterPaint(restoreFocus);
  });
  return () => cancel();
}

function OpenOverlay({ children, layer = "screen", dim = "dark", onGround, onBack }: OverlayProps) {
  useLeaveGuard(onBack);
  useStatusBarDim(BRIGHTNESS[dim]);
  const container = useRef<HTMLDivElement>(null);
  useEffect(() => {
    fullScreen.leave();
    const box = container.current!;
    const focused = document.activeElement;
    const previousFocus = focusTarget ?? focused;
    focusTarget = null;
    focusOverlay(box);
    openOverlays.add(box);
    document.addEventListener("keydown", leaveByEscape);
    updateInert();
    afterPaint(updateScreensInert);
    return () => {
      openOverlays.delete(box);
      // An element in another overlay may have been removed with it. Its image stays in the document for an animation.
      if (previousFocus?.isConnected && !previousFocus.closest(".leaving")) focusTarget = previousFocus;
      // The page below renders first.
      afterPaint(restoreFocus);
    };
  }, []);
  return createPortal(
    <div className="overlay" ref={container} tabIndex={-1} onMouseDown={keepFocus} onKeyDown={moveByArrows}>
      <div className={BACKDROP_CLASSES[dim]} onMouseDown={keepFocus} onClick={onGround} aria-hidden />
      {children}
    </div>,
    document.getElementById(`overlay-${layer}`) ?? document.body,
  );
}

/**
 * Renders above all screens, whichever page opened it. Hidden while another page covers that page, for example after a
 * tap on a notification, because the user can use that other page.
 */
export const Overlay = (props: OverlayProps) => (useContext(CoveredContext) ? null : <OpenOverlay {...props} />);
