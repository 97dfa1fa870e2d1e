import type { Navigator } from "../../navigation/stack";
import { setWords } from "./SpeechUtil";

/** Voice control, with the names that the home has by now. */
export function openSpeech(navigator: Navigator): void {
  setWords();
  navigator.push({ name: "SpeechControlPage", component: "SpeechControlPage" });
}
