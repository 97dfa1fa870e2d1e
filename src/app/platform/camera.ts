import { debug } from "#app/base/debug";

/** As many dots as a small code needs: only the middle of the picture is read. */
const BACK: MediaStreamConstraints = {
  video: { facingMode: "environment", width: { ideal: 1920 }, height: { ideal: 1080 } },
};

const open = async (): Promise<MediaStream> => navigator.mediaDevices.getUserMedia(BACK);

function close(camera: MediaStream | undefined): void {
  for (const track of camera?.getTracks() ?? []) track.stop();
}

/** Some browsers don't tell: then one has to ask for a picture. */
const isGranted = async (): Promise<boolean> =>
  (await navigator.permissions.query({ name: "camera" as PermissionName })).state === "granted";

/** Asks whether the app may use the camera. One that isn't there, or doesn't work, refuses nothing. */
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

/** Shows what the back camera sees; gives back how to end that. */
export function showCamera(video: HTMLVideoElement, fail: () => void): () => void {
  let camera: MediaStream | undefined;
  let isOver = false;
  open().then(
    (opened) => {
      if (isOver) return close(opened);
      camera = opened;
      video.srcObject = opened;
      // Another app has taken it, or the user has forbidden it.
      for (const track of opened.getTracks()) track.onended = () => !isOver && fail();
    },
    (error) => {
      debug("camera:", String(error));
      if (!isOver) fail();
    },
  );
  return () => {
    isOver = true;
    close(camera);
  };
}

let pen: CanvasRenderingContext2D | undefined;

/** What is to be seen of a video behind an element above it; nothing before its first picture. The video fills its frame. */
export function captureVideoBehind(element: Element, video: HTMLVideoElement): ImageData | undefined {
  const { videoWidth, videoHeight } = video;
  const frame = video.getBoundingClientRect();
  const { x, y, width, height } = element.getBoundingClientRect();
  if (!videoWidth || !width) return undefined;
  const dots = 1 / Math.max(frame.width / videoWidth, frame.height / videoHeight);
  const left = videoWidth / 2 + (x - frame.x - frame.width / 2) * dots;
  const top = videoHeight / 2 + (y - frame.y - frame.height / 2) * dots;
  const size = [Math.ceil(width * dots), Math.ceil(height * dots)] as const;
  pen ??= document.createElement("canvas").getContext("2d", { willReadFrequently: true })!;
  [pen.canvas.width, pen.canvas.height] = size;
  pen.drawImage(video, left, top, ...size, 0, 0, ...size);
  return pen.getImageData(0, 0, ...size);
}
