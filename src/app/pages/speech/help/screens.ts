import { pages } from "#app/navigation/registers";

pages.add({ SpeechHelper: () => import("./SpeechHelper").then((module) => module.SpeechHelper) });
