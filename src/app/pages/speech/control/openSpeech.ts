import { opener } from "#app/navigation/opener";

export const openSpeech = opener("SpeechControlPage");
