import { pages } from "../../navigation/registers";

pages.add({ HomePageView: () => import("./HomePageView").then((module) => module.HomePageView) });
