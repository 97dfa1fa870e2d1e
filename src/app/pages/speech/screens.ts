import { pages } from "../../navigation/registers";

pages.add({ SpeechControlPage: () => import("./SpeechControlPage").then((module) => module.SpeechControlPage) });
