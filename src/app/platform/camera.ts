import { debug } from "#app/base/debug";

/** The back camera. Small codes need this resolution, because only the middle of the image is read. */
const BACK_CAMERA: MediaStreamConstraints = {
  video: { facingMode: "environment", width: { ideal: 1920 }, height: { ideal: 1080 } },
};

const open = async (): Promise<MediaStream> => navigator.mediaDevices.getUserMedia(BACK_CAMERA);

function close(camera: MediaStream | undefined): void {
  for (const track of camera?.getTracks() ?? []) track.stop();
}

/** Fails in browsers that don't report the permission. Then the camera must be opened to find out. */
const isGranted = async (): Promise<boolean> =>
  (await navigator.permissions.query({ name: "camera" as PermissionName })).state === "granted";

/** Requests access to the camera. Returns false only if it was denied, not if the camera is missing or broken. */
export async function askForCamera(): Promise<boolean> {
  if (await isGranted().catch(() => false)) return true;
  try {
    close(await open());
    return true;
  } catch (error) {
    debug("camera:", String(error));
    return !(error instanceof DOMException && error.name === "NotAllowedError");
  }
}

/** Shows the video of the back camera. Returns a function that ends this. */
export function showCamera(video: HTMLVideoElement, fail: () => void): () => void {
  let camera: MediaStream | undefined;
  let isClosed = false;
  open().then(
    (opened) => {
      if (isClosed) return close(opened);
      camera = opened;
      video.srcObject = opened;
      // Another app has taken the camera, or the user has revoked the permission.
      for (const track of opened.getTracks()) track.onended = () => !isClosed && fail();
    },
    (error) => {
      debug("camera:", String(error));
      if (!isClosed) fail();
    },
  );
  return () => {
    isClosed = true;
    close(camera);
  };
}

let context: CanvasRenderingContext2D | undefined;

/**
 * Returns the part of a video that an element covers, `undefined` before the first frame. The video fills its frame.
 */
export function captureVideoBehind(element: Element, video: HTMLVideoElement): ImageData | undefined {
  const { videoWidth, videoHeight } = video;
  const frame = video.getBoundingClientRect();
  const { x, y, width, height } = element.getBoundingClientRect();
  if (!videoWidth || !width) return undefined;
  const scale = 1 / Math.max(frame.width / videoWidth, frame.height / videoHeight);
  const left = videoWidth / 2 + (x - frame.x - frame.width / 2) * scale;
  const top = videoHeight / 2 + (y - frame.y - frame.height / 2) * scale;
  const size = [Math.ceil(width * scale), Math.ceil(height * scale)] as const;
  context ??= document.createElement("canvas").getContext("2d", { willReadFrequently: true })!;
  [context.canvas.width, context.canvas.height] = size;
  context.drawImage(video, left, top, ...size, 0, 0, ...size);
  return context.getImageData(0, 0, ...size);
}
