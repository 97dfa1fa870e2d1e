import type { Fail } from "#app/communication/rest/Fetch";

/** Samples per second, the minimum for one call. */
const MIN_SAMPLES = 8000;

const base64 = (pieces: Uint8Array[]): string => btoa(pieces.map((piece) => String.fromCharCode(...piece)).join(""));

/** Sends audio sequentially, in pieces of at least a second. `flush` also sends the rest. */
export function talkSender(send: (sound: string, ok: () => void, fail: Fail) => void, fail: Fail) {
  let queued: Uint8Array[] = [];
  let isSending = false;
  let isLast = false;
  const sendNext = () => {
    const length = queued.reduce((sum, piece) => sum + piece.length, 0);
    if (isSending || length === 0 || (length < MIN_SAMPLES && !isLast)) return;
    const sound = base64(queued);
    queued = [];
    isSending = true;
    const onSent = () => {
      isSending = false;
      sendNext();
    };
    send(sound, onSent, (message) => {
      isSending = false;
      queued = [];
      fail(message);
    });
  };
  return {
    add(sound: Uint8Array): void {
      queued.push(sound);
      sendNext();
    },
    flush(): void {
      isLast = true;
      sendNext();
    },
  };
}
