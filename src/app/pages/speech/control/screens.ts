import { pages } from "#app/navigation/registers";

pages.add({ SpeechControlPage: () => import("./SpeechControlPage").then((module) => module.SpeechControlPage) });
