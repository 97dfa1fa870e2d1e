import { pages } from "#app/navigation/screenRegistries";

const screens = {
  SpeechControlPage: () => import("./SpeechControlPage").then((module) => module.SpeechControlPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
