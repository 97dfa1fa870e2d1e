import { ensureAudible } from "./ensureAudible";
import { playBellTone } from "./playBellTone";

export const SILENCE = "disableSound";

/** Frequency of a tone (Hz), its start and its length (s). */
type Tone = [tone: number, start: number, length: number];

const alternate = (tones: number[], times: number, step: number, length: number): Tone[] =>
  Array.from({ length: times }, (_, index) => [tones[index % tones.length]!, index * step, length]);

/** Sounds by the names that the cloud uses, in the order in which the app lists them. */
const SOUNDS = new Map<unknown, Tone[]>([
  ["default", alternate([784, 1047], 2, 0.18, 0.9)],
  ["sound_message.mp3", alternate([1319], 2, 0.14, 0.25)],
  ["sound_alarm.mp3", alternate([988], 12, 0.25, 0.22)],
  ["sound_police.mp3", alternate([660, 880], 8, 0.45, 0.6)],
  ["sound_young.mp3", alternate([523, 659, 784, 1047, 784, 1047], 6, 0.13, 0.5)],
  [SILENCE, []],
]);

export const PUSH_SOUNDS = [...SOUNDS.keys()] as string[];

let playing: AudioContext | undefined;

/**
 * Plays a sound instead of the current one, and the default sound for an unknown name. Returns whether the browser
 * plays it; always true for silence.
 */
export async function playPushSound(name: unknown): Promise<boolean> {
  void playing?.close();
  playing = undefined;
  const tones = SOUNDS.get(name) ?? SOUNDS.get("default")!;
  if (tones.length === 0) return true;
  const context = new AudioContext();
  playing = context;
  const oscillators = tones.map(([tone, start, length]) =>
    playBellTone(context, tone, context.currentTime + start, length),
  );
  oscillators.at(-1)!.onended = () => {
    if (playing !== context) return;
    playing = undefined;
    void context.close();
  };
  return ensureAudible(() => playing);
}
