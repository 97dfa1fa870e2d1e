import { pages } from "#app/navigation/registers";

pages.add({
  CameraLivePage: () => import("./CameraLivePage").then((module) => module.CameraLivePage),
  CardVideosPage: () => import("./CardVideosPage").then((module) => module.CardVideosPage),
  CameraShotsPage: () => import("./CameraShotsPage").then((module) => module.CameraShotsPage),
});
