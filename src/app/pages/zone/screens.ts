import { pages } from "../../navigation/registers";

pages.add({ DefencePage: () => import("./DefencePage").then((module) => module.DefencePage) });
