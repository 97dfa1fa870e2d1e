import { emit } from "#app/base/events";
import { askForMicrophone } from "./media/sound";
import { localeTag } from "./phone";
import { grammarOf, type Meaning } from "./speech/grammar";
import { interpretTranscripts } from "./speech/interpretTranscripts";

/** The browser's speech recognition, which TypeScript's types don't include. */
interface Recogniser {
  lang: string;
  maxAlternatives: number;
  onstart: (() => void) | null;
  onend: (() => void) | null;
  onerror: ((event: { error: string }) => void) | null;
  onresult: ((event: { results: ArrayLike<Heard> }) => void) | null;
  start(): void;
  abort(): void;
}
type Heard = ArrayLike<{ transcript: string }> & { isFinal: boolean };
type RecogniserWindow = Partial<Record<"SpeechRecognition" | "webkitSpeechRecognition", new () => Recogniser>>;

/** Payloads of `onError` by the browser's error: a code, or the problem with the microphone. Silence isn't an error. */
const ERRORS: Record<string, number | "missing" | "refused" | "unsupported"> = {
  network: 10120,
  "not-allowed": "refused",
  "service-not-allowed": "refused",
  "audio-capture": "missing",
  "language-not-supported": "unsupported",
};

/** Timeout for the start (ms): some browsers have the class, but no service for it. */
const SILENT = 10_000;

let understand = grammarOf({ scenes: [], devices: [], zones: [], rooms: [] });
let listening: Recogniser | undefined;

/** Sets the names that sentences can contain. */
export function updateGrammar(scenes: string[], devices: string[], zones: string[], rooms: string[]): void {
  understand = grammarOf({ scenes, devices, zones, rooms });
}

const tell = (intent: Meaning): void => emit("onResult", JSON.stringify({ intent }));

/** Listens for one sentence. Requests access to the microphone if needed. */
export function startRecognize(): void {
  stopRecognize();
  const { SpeechRecognition, webkitSpeechRecognition } = window as RecogniserWindow;
  const Class = SpeechRecognition ?? webkitSpeechRecognition;
  if (!Class) {
    emit("onError", { errorMessage: "unsupported" });
    return;
  }
  const recogniser = new Class();
  recogniser.lang = localeTag();
  recogniser.maxAlternatives = 3;
  let timer: ReturnType<typeof setTimeout>;
  recogniser.onstart = () => {
    clearTimeout(timer);
    emit("onBeginOfSpeech");
  };
  recogniser.onend = () => {
    listening = undefined;
    emit("onEndOfSpeech");
  };
  recogniser.onerror = ({ error }) => {
    const errorMessage = ERRORS[error];
    if (errorMessage) emit("onError", { errorMessage });
  };
  recogniser.onresult = ({ results }) => {
    const heard = results[0];
    // Use only the first final result: otherwise a command would be executed twice.
    if (!heard?.isFinal) return;
    recogniser.onresult = null;
    tell(
      interpretTranscripts(
        Array.from(heard, ({ transcript }) => transcript),
        understand,
      ),
    );
  };
  listening = recogniser;
  const giveUp = (errorMessage: "missing" | "unsupported") => {
    if (listening !== recogniser) return;
    stopRecognize();
    emit("onError", { errorMessage });
  };
  // The timeout starts after the permission prompt, because the user may take any time to decide.
  void askForMicrophone().then((fault) => {
    if (fault) return giveUp("missing");
    if (listening !== recogniser) return;
    timer = setTimeout(() => giveUp("unsupported"), SILENT);
    recogniser.start();
  });
}

/** Stops listening, and drops the current sentence. */
export function stopRecognize(): void {
  if (!listening) return;
  const recogniser = listening;
  listening = undefined;
  Object.assign(recogniser, { onstart: null, onend: null, onerror: null, onresult: null });
  recogniser.abort();
  emit("onEndOfSpeech");
}

/** Handles a typed sentence like a spoken one. */
export function recognizeText(text: string): void {
  stopRecognize();
  tell(understand(text));
}
