import { pages } from "../../navigation/registers";

pages.add({
  SecurityLinkTrigger: () => import("./SecurityLinkTrigger").then((module) => module.SecurityLinkTrigger),
});
