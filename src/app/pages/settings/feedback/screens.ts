import { pages } from "#app/navigation/screenRegistries";

const screens = { Feedback: () => import("./Feedback").then((module) => module.Feedback) };
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
