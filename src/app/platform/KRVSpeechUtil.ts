import { emit } from "#app/base/events";
import { askForMicrophone } from "./media/sound";
import { localeTag } from "./phone";
import { grammarOf, type Meaning } from "./speech/grammar";
import { interpretTranscripts } from "./speech/interpretTranscripts";

/** The browser's speech recognition, which TypeScript's types don't include. */
interface Recognizer {
  lang: string;
  maxAlternatives: number;
  onstart: (() => void) | null;
  onend: (() => void) | null;
  onerror: ((event: { error: string }) => void) | null;
  onresult: ((event: { results: ArrayLike<SpeechResult> }) => void) | null;
  start(): void;
  abort(): void;
}
type SpeechResult = ArrayLike<{ transcript: string }> & { isFinal: boolean };
type RecognizerWindow = Partial<Record<"SpeechRecognition" | "webkitSpeechRecognition", new () => Recognizer>>;

/** Payloads of `onError` by the browser's error: a code, or the problem with the microphone. Silence isn't an error. */
const ERRORS: Record<string, number | "missing" | "refused" | "unsupported"> = {
  network: 10120,
  "not-allowed": "refused",
  "service-not-allowed": "refused",
  "audio-capture": "missing",
  "language-not-supported": "unsupported",
};

/** Timeout for the start (ms): some browsers have the class, but no service for it. */
const START_TIMEOUT_MS = 10_000;

let interpret = grammarOf({ scenes: [], devices: [], zones: [], rooms: [] });
let activeRecognizer: Recognizer | undefined;

/** Sets the names that sentences can contain. */
export function updateGrammar(scenes: string[], devices: string[], zones: string[], rooms: string[]): void {
  interpret = grammarOf({ scenes, devices, zones, rooms });
}

const emitMeaning = (intent: Meaning): void => emit("onResult", JSON.stringify({ intent }));

/** Listens for one sentence. Requests access to the microphone if needed. */
export function startRecognize(): void {
  stopRecognize();
  const { SpeechRecognition, webkitSpeechRecognition } = window as RecognizerWindow;
  const Class = SpeechRecognition ?? webkitSpeechRecognition;
  if (!Class) {
    emit("onError", { errorMessage: "unsupported" });
    return;
  }
  const recognizer = new Class();
  recognizer.lang = localeTag();
  recognizer.maxAlternatives = 3;
  let timer: ReturnType<typeof setTimeout>;
  recognizer.onstart = () => {
    clearTimeout(timer);
    emit("onBeginOfSpeech");
  };
  recognizer.onend = () => {
    activeRecognizer = undefined;
    emit("onEndOfSpeech");
  };
  recognizer.onerror = ({ error }) => {
    const errorMessage = ERRORS[error];
    if (errorMessage) emit("onError", { errorMessage });
  };
  recognizer.onresult = ({ results }) => {
    const result = results[0];
    // Use only the first final result: otherwise a command would be executed twice.
    if (!result?.isFinal) return;
    recognizer.onresult = null;
    emitMeaning(
      interpretTranscripts(
        Array.from(result, ({ transcript }) => transcript),
        interpret,
      ),
    );
  };
  activeRecognizer = recognizer;
  const abort = (errorMessage: "missing" | "unsupported") => {
    if (activeRecognizer !== recognizer) return;
    stopRecognize();
    emit("onError", { errorMessage });
  };
  // The timeout starts after the permission prompt, because the user may take any time to decide.
  void askForMicrophone().then((error) => {
    if (error) return abort("missing");
    if (activeRecognizer !== recognizer) return;
    timer = setTimeout(() => abort("unsupported"), START_TIMEOUT_MS);
    recognizer.start();
  });
}

/** Stops listening, and drops the current sentence. */
export function stopRecognize(): void {
  if (!activeRecognizer) return;
  const recognizer = activeRecognizer;
  activeRecognizer = undefined;
  Object.assign(recognizer, { onstart: null, onend: null, onerror: null, onresult: null });
  recognizer.abort();
  emit("onEndOfSpeech");
}

/** Handles a typed sentence like a spoken one. */
export function recognizeText(text: string): void {
  stopRecognize();
  emitMeaning(interpret(text));
}
