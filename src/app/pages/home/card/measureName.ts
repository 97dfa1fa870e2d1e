import { isEng } from "#app/translation/appText";

let canvas: CanvasRenderingContext2D | null | undefined;

function newCanvas() {
  const context = document.createElement("canvas").getContext("2d");
  const { fontSize, fontFamily } = getComputedStyle(document.body);
  if (context) context.font = `600 ${fontSize} ${fontFamily}`;
  return context;
}

/** Returns the width (px) of a bold name, without a layout of the page. 0 if the browser has no memory for it. */
export function measureName(name: string): number {
  canvas ??= newCanvas();
  // The stylesheet of the cards has the same letter spacing.
  return canvas ? canvas.measureText(name).width - (isEng() ? 0.25 * [...name].length : 0) : 0;
}
