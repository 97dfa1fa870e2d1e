import { pages } from "#app/navigation/registers";

pages.add({
  SecurityLinkTrigger: () => import("./SecurityLinkTrigger").then((module) => module.SecurityLinkTrigger),
});
