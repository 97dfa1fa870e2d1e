import type { Socket } from "node:net";
import type { WebSocket } from "ws";

/** A command of a page fails after 6 s: twice this has to be less. */
const PULSE = 2500;

/** So long after the last beat this machine has slept, or was held up. */
const LATE = 2 * PULSE;

/**
 * Ends a page's WebSocket that died without a word, before what the page sent since can arrive late. A browser answers
 * by itself, whatever its page is doing. Comes before whoever listens to the page's messages.
 */
export function monitorHeartbeat(page: WebSocket, socket: Socket): void {
  let beatAt = Date.now();
  let answered = true;
  /** What waited for the network at the last beat, and how much had gone out by then. */
  let [waiting, gone] = [0, 0];

  const timer = setInterval(() => {
    // What the page sent meanwhile is read after this.
    if (Date.now() - beatAt > LATE) return page.terminate();
    const goneNow = socket.bytesWritten - socket.writableLength;
    // A stream holds up the answer.
    const flows = waiting > 0 && goneNow > gone;
    [waiting, gone, beatAt] = [socket.writableLength, goneNow, Date.now()];
    if (answered) page.ping();
    else if (!flows) page.terminate();
    answered = false;
  }, PULSE);
  page.on("pong", () => {
    answered = true;
  });
  page.on("message", () => {
    // It may have waited for this machine.
    if (Date.now() - beatAt > LATE) page.terminate();
  });
  page.on("close", () => clearInterval(timer));
}
