import { pages } from "../../navigation/registers";

pages.add({
  DateConditionEditPage: () => import("./DateConditionEditPage").then((module) => module.DateConditionEditPage),
});
