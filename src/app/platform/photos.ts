export interface Size {
  width: number;
  height: number;
}

/** A part of a photo, in its pixels. */
export interface Area extends Size {
  x: number;
  y: number;
}

/** Maximum width and height of a photo that the user edits (px): at full size, moving it would be slow. */
const MAX_SIDE = 2560;

function draw(source: CanvasImageSource, { x, y, width, height }: Area, size: Size): HTMLCanvasElement {
  const canvas = document.createElement("canvas");
  Object.assign(canvas, size);
  const context = canvas.getContext("2d")!;
  // JPEG has no transparency: without a background, transparent parts would become black.
  context.fillStyle = "#fff";
  context.fillRect(0, 0, size.width, size.height);
  context.imageSmoothingQuality = "high";
  context.drawImage(source, x, y, width, height, 0, 0, size.width, size.height);
  return canvas;
}

/** Returns the image in a file, rotated as the camera was held. */
async function readPhoto(file: File): Promise<HTMLCanvasElement> {
  const image = new Image();
  image.src = URL.createObjectURL(file);
  try {
    await image.decode();
    const { naturalWidth: width, naturalHeight: height } = image;
    if (!width || !height) throw new Error("a picture without a size");
    const scale = Math.min(1, MAX_SIDE / Math.max(width, height));
    const size = { width: Math.ceil(width * scale), height: Math.ceil(height * scale) };
    return draw(image, { x: 0, y: 0, width, height }, size);
  } finally {
    URL.revokeObjectURL(image.src);
  }
}

/** Stored here, because browsers may delete an unreferenced input while the user is still selecting a file. */
let fileInput: HTMLInputElement | undefined;

/**
 * Lets the user select a photo, or take one. Calls neither function if the user cancels, and `fail` if the file
 * contains no readable image. `isNew` opens the camera.
 */
export function pickPhoto(ok: (photo: HTMLCanvasElement) => void, fail: () => void, isNew = false): void {
  const input = document.createElement("input");
  Object.assign(input, { type: "file", accept: "image/*", ...(isNew && { capture: "environment" }) });
  input.addEventListener("change", () => {
    const file = input.files?.[0];
    if (file) readPhoto(file).then(ok, fail);
  });
  fileInput = input;
  fileInput.click();
}

/** Returns a part of a photo in another size, as a base64 string. */
export const cutPhoto = (photo: HTMLCanvasElement, area: Area, size: Size, quality = 0.85): string =>
  draw(photo, area, size).toDataURL("image/jpeg", quality).replace(/^.*,/, "");
