import { type MouseEvent, type ReactNode, useEffect, useRef } from "react";
import { createPortal } from "react-dom";

export interface OverlayProps {
  children: ReactNode;
  /** "top" lies above every other overlay, also when raised from inside a sheet. */
  layer?: "screen" | "top";
  /** Colour of the ground: 50 %, 30 %, 19 % or not dimmed. */
  dim?: "dark" | "light" | "faint" | "none";
  /** A tap on the ground. */
  onGround?(): void;
}

const GROUND = { dark: "dim", light: "dim light", faint: "dim faint", none: "dim clear" };

/** A tap on the ground leaves the focus where it is: whoever hears of the tap may ask which field has it. */
const keepFocus = (event: MouseEvent) => event.preventDefault();

/** Draws above the whole screen stack, whichever page raised it. */
export function Overlay({ children, layer = "screen", dim = "dark", onGround }: OverlayProps) {
  const box = useRef<HTMLDivElement>(null);
  // The keyboard must not go on working on the page below.
  useEffect(() => {
    const before = document.activeElement;
    if (box.current?.contains(before)) return;
    box.current?.focus({ preventScroll: true });
    return () => (before as HTMLElement | null)?.focus({ preventScroll: true });
  }, []);
  const place = document.getElementById(`overlay-${layer}`) ?? document.body;
  return createPortal(
    <div className="overlay" ref={box} tabIndex={-1}>
      <div className={GROUND[dim]} onMouseDown={keepFocus} onClick={onGround} aria-hidden />
      {children}
    </div>,
    place,
  );
}
