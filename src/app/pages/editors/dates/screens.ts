import { pages } from "#app/navigation/screenRegistries";

const screens = {
  DateConditionEditPage: () => import("./DateConditionEditPage").then((module) => module.DateConditionEditPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
