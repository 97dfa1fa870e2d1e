import { pages } from "#app/navigation/registers";

pages.add({ HomePageView: () => import("./HomePageView").then((module) => module.HomePageView) });
