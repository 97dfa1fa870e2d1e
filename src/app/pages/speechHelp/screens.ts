import { pages } from "../../navigation/registers";

pages.add({ SpeechHelper: () => import("./SpeechHelper").then((module) => module.SpeechHelper) });
