import { pages } from "#app/navigation/registers";

pages.add({ DefencePage: () => import("./DefencePage").then((module) => module.DefencePage) });
