import { chooseTable, isChTra, isEng } from "#app/translation/appText";
import { lookAhead } from "./lookAhead";

// What libraries tell the console is for nobody here; the app's own lines come by `debug`.
console.log = () => {};

const reading = lookAhead();
// Modules translate their labels while they load, so the table comes before everything else.
await chooseTable();
document.documentElement.lang = isEng() ? "en" : isChTra() ? "zh-TW" : "zh-CN";
if (isEng()) document.title = "Smart home";
const { start } = await import("./start");
start(document.getElementById("app")!, await reading);
