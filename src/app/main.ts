import { isChTra, isEng, loadTranslations } from "#app/translation/appText";
import { preloadStart } from "./preloadStart";

// What libraries tell the console is for nobody here; the app's own lines come by `debug`.
console.log = () => {};

const reading = preloadStart();
// Modules translate their labels while they load, so the table comes before everything else.
await loadTranslations();
document.documentElement.lang = isEng() ? "en" : isChTra() ? "zh-TW" : "zh-CN";
if (isEng()) document.title = "Smart home";
const { start } = await import("./start");
start(document.getElementById("app")!, await reading);
