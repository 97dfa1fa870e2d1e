import { pages } from "#app/navigation/screenRegistries";

const screens = { SpeechHelper: () => import("./SpeechHelper").then((module) => module.SpeechHelper) };
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
