import { type ReactNode, useMemo, useRef } from "react";
import type { Navigator } from "#app/navigation/stack";
import { ControlSheet, type SheetHandle } from "./ControlSheet";
import type { CardHost } from "./cardTaps";

/**
 * For a screen with device cards. Returns the `host` to pass to the cards, and their control `sheet`, which must be
 * rendered.
 */
export function useCardHost(navigator: Navigator, isHomeTab: boolean): { host: CardHost; sheet: ReactNode } {
  const sheet = useRef<SheetHandle>(null);
  const host = useMemo<CardHost>(
    () => ({
      navigator,
      isHomeTab,
      openSheet: (record) => sheet.current?.openSheet(record),
      closeSheet: () => sheet.current?.closeSheet(),
    }),
    [navigator, isHomeTab],
  );
  return { host, sheet: <ControlSheet ref={sheet} navigator={navigator} /> };
}
