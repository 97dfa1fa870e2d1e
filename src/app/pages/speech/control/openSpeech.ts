import type { Navigator } from "#app/navigation/stack";

export const openSpeech = (navigator: Navigator): void =>
  navigator.push({ name: "SpeechControlPage", component: "SpeechControlPage" });
