import { pages } from "#app/navigation/registers";

const screens = {
  DateConditionEditPage: () => import("./DateConditionEditPage").then((module) => module.DateConditionEditPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
