export interface Size {
  width: number;
  height: number;
}

/** A part of a photo, in its dots. */
export interface Area extends Size {
  x: number;
  y: number;
}

/** The longest side of a photo that is being worked on: a camera's own would be slow to move about. */
const LONGEST = 2560;

function draw(source: CanvasImageSource, { x, y, width, height }: Area, size: Size): HTMLCanvasElement {
  const canvas = document.createElement("canvas");
  Object.assign(canvas, size);
  const pen = canvas.getContext("2d")!;
  // What lets light through would turn black.
  pen.fillStyle = "#fff";
  pen.fillRect(0, 0, size.width, size.height);
  pen.imageSmoothingQuality = "high";
  pen.drawImage(source, x, y, width, height, 0, 0, size.width, size.height);
  return canvas;
}

/** The picture in a file, turned as the camera was held. */
async function readPhoto(file: File): Promise<HTMLCanvasElement> {
  const image = new Image();
  image.src = URL.createObjectURL(file);
  try {
    await image.decode();
    const { naturalWidth: width, naturalHeight: height } = image;
    if (!width || !height) throw new Error("a picture without a size");
    const shrink = Math.min(1, LONGEST / Math.max(width, height));
    const size = { width: Math.ceil(width * shrink), height: Math.ceil(height * shrink) };
    return draw(image, { x: 0, y: 0, width, height }, size);
  } finally {
    URL.revokeObjectURL(image.src);
  }
}

/** Kept here: a browser may forget one that nobody holds while the user is still choosing. */
let chooser: HTMLInputElement | undefined;

/**
 * Lets the user choose a photo, or take one; who does neither gets no answer. `fail`: the file holds no picture that can
 * be read.
 */
export function pickPhoto(ok: (photo: HTMLCanvasElement) => void, fail: () => void, isNew = false): void {
  const input = document.createElement("input");
  Object.assign(input, { type: "file", accept: "image/*", ...(isNew && { capture: "environment" }) });
  input.addEventListener("change", () => {
    const file = input.files?.[0];
    if (file) readPhoto(file).then(ok, fail);
  });
  chooser = input;
  chooser.click();
}

/** A part of a photo in another size, as base64 text. */
export const cutPhoto = (photo: HTMLCanvasElement, area: Area, size: Size, quality = 0.85): string =>
  draw(photo, area, size).toDataURL("image/jpeg", quality).replace(/^.*,/, "");
