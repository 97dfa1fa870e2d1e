import { pages } from "#app/navigation/screenRegistries";

const screens = {
  CameraLivePage: () => import("./CameraLivePage").then((module) => module.CameraLivePage),
  CardVideosPage: () => import("./CardVideosPage").then((module) => module.CardVideosPage),
  CameraShotsPage: () => import("./CameraShotsPage").then((module) => module.CameraShotsPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
