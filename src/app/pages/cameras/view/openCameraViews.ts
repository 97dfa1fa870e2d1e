import type { Camera } from "#app/communication/cameras/Camera";
import { opener } from "#app/navigation/opener";
import type { Navigator } from "#app/navigation/stack";

type OpenCameraView = (navigator: Navigator, params: { camera: Camera; title: string }) => void;

/** Opens the live video. */
export const openLive: OpenCameraView = opener("CameraLivePage");
/** Opens the recordings on the camera's card. */
export const openCardVideos: OpenCameraView = opener("CardVideosPage");
/** Opens the videos that the user recorded with the phone. */
export const openPhoneVideos: OpenCameraView = (navigator, { camera }) =>
  openShots(navigator, { camera, kind: "film" });
/** Opens the snapshots that the user took. */
export const openAlbum: OpenCameraView = (navigator, { camera }) => openShots(navigator, { camera, kind: "picture" });

const openShots = opener("CameraShotsPage");
