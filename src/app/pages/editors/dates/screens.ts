import { pages } from "#app/navigation/registers";

pages.add({
  DateConditionEditPage: () => import("./DateConditionEditPage").then((module) => module.DateConditionEditPage),
});
