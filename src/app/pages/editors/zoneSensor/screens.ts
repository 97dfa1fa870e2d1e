import { pages } from "#app/navigation/screenRegistries";

const screens = {
  SecurityLinkTrigger: () => import("./SecurityLinkTrigger").then((module) => module.SecurityLinkTrigger),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
