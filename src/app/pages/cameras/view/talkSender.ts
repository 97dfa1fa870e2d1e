import type { DoneCallback } from "#app/communication/cameras/vendorReplies";

/** Samples per second, the minimum for one call. */
const PIECE = 8000;

const base64 = (pieces: Uint8Array[]): string => btoa(pieces.map((piece) => String.fromCharCode(...piece)).join(""));

/** Sends audio sequentially, in pieces of at least a second. `flush` also sends the rest. */
export function talkSender(send: (sound: string, done: DoneCallback) => void, fail: (message: string) => void) {
  let waiting: Uint8Array[] = [];
  let isSending = false;
  let isLast = false;
  const go = () => {
    const length = waiting.reduce((sum, piece) => sum + piece.length, 0);
    if (isSending || length === 0 || (length < PIECE && !isLast)) return;
    const sound = base64(waiting);
    waiting = [];
    isSending = true;
    send(sound, (ok, message) => {
      isSending = false;
      if (ok) return go();
      waiting = [];
      fail(message);
    });
  };
  return {
    hear(sound: Uint8Array): void {
      waiting.push(sound);
      go();
    },
    flush(): void {
      isLast = true;
      go();
    },
  };
}
