import { useContext, useLayoutEffect, useMemo } from "react";
import { palette } from "#app/look/palette";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { picture } from "#app/picture/picture";

interface Layer {
  /** Color at the top of a page. */
  color?: string;
  /** Remaining brightness below an overlay (0 to 1). */
  light?: number;
}
const layers: Layer[] = [];

function updateThemeColor(): void {
  const color = layers.findLast((layer) => layer.color)?.color ?? palette.bar;
  const light = layers.reduce((brightness, layer) => brightness * (layer.light ?? 1), 1);
  const parts = color.match(/[0-9a-f]{2}/g)!.map((part) => Math.round(Number.parseInt(part, 16) * light));
  document.querySelector('meta[name="theme-color"]')?.setAttribute("content", `rgb(${parts.join(" ")})`);
}

function useLayer({ color, light }: Layer): void {
  const covered = useContext(CoveredContext);
  useLayoutEffect(() => {
    if (covered) return;
    const entry = { color, light };
    layers.push(entry);
    updateThemeColor();
    return () => {
      layers.splice(layers.indexOf(entry), 1);
      updateThemeColor();
    };
  }, [covered, color, light]);
}

/** For a page with a landscape at its top: gives the phone's status bar the color of the sky. */
export function useStatusBarColor(landscape: string | undefined): void {
  const color = useMemo(() => landscape && /stop-color="(#\w+)"/.exec(picture(landscape))?.[1], [landscape]);
  useLayer({ color });
}

/** For an overlay that dims the page: dims the status bar, too. */
export const useStatusBarDim = (light: number): void => useLayer({ light });
