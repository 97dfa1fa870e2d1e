import type { Socket } from "node:net";
import type { WebSocket } from "ws";

/** Heartbeat interval (ms). Twice this must be less than 6 s, the timeout of a page's command. */
const PULSE = 2500;

/** If the last heartbeat was longer ago than this (ms), this machine has slept or was blocked. */
const LATE = 2 * PULSE;

/**
 * Closes a page's WebSocket that stops responding, before data that the page has sent since then can arrive late.
 * Browsers reply to a ping automatically, even if the page is busy. Call this before you add other listeners for the
 * page's messages.
 */
export function monitorHeartbeat(page: WebSocket, socket: Socket): void {
  let beatAt = Date.now();
  let answered = true;
  /** Bytes that were waiting for the network at the last heartbeat, and bytes that had been sent by then. */
  let [waiting, gone] = [0, 0];

  const timer = setInterval(() => {
    // Messages that waited while this machine slept are read after this callback. Drop them.
    if (Date.now() - beatAt > LATE) return page.terminate();
    const goneNow = socket.bytesWritten - socket.writableLength;
    // A stream can delay the pong. While its data still flows, the page is online.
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
    // The message may have waited while this machine slept.
    if (Date.now() - beatAt > LATE) page.terminate();
  });
  page.on("close", () => clearInterval(timer));
}
