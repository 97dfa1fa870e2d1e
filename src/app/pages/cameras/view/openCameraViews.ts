import type { Camera } from "#app/communication/cameras/Camera";
import type { Navigator } from "#app/navigation/stack";

interface CameraViewParams {
  camera: Camera;
  title: string;
}
type OpenCameraView = (navigator: Navigator, params: CameraViewParams) => void;

const opener =
  (page: "CameraLivePage" | "CardVideosPage" | "CameraShotsPage", more = {}): OpenCameraView =>
  (navigator, params) =>
    navigator.push({ name: page, component: page as "CameraLivePage", params: { ...params, ...more } });

/** What the camera sees now. */
export const openLive = opener("CameraLivePage");
/** What it has kept on its card. */
export const openCardVideos = opener("CardVideosPage");
/** Films and pictures that the user made while looking. */
export const openPhoneVideos = opener("CameraShotsPage", { kind: "film" });
export const openAlbum = opener("CameraShotsPage", { kind: "picture" });
