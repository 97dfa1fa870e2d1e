import "./arrayMethods";
import { isChTra, isEng, loadTranslations } from "#app/translation/appText";
import { keepMinWidth } from "./platform/phone";
import { preloadStart } from "./preloadStart";

// Silences the logs of libraries. The app itself logs with `debug`.
console.log = () => {};

keepMinWidth();
const savedLogin = preloadStart();
// Modules translate their labels while they load, so the translations must be loaded first.
await loadTranslations();
document.documentElement.lang = isEng() ? "en" : isChTra() ? "zh-TW" : "zh-CN";
if (isEng()) document.title = "Smart home";
const container = document.getElementById("app");
// In browsers that are too old, `index.html` has replaced the container by a text.
if (container) {
  const { start } = await import("./start");
  start(container, await savedLogin);
}
