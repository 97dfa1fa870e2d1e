// Here, so that it comes with the page itself, before the sheets of the screens: it sets the order of the layers.
import "./look/look.css";
import { chooseTable, isChTra, isEng } from "./translation/appText";

// What libraries tell the console is for nobody here; the app's own lines come by `debug`.
console.log = () => {};

// Modules translate their labels while they load, so the table comes before everything else.
await chooseTable();
document.documentElement.lang = isEng() ? "en" : isChTra() ? "zh-TW" : "zh-CN";
const { start } = await import("./start");
start(document.getElementById("app")!);
