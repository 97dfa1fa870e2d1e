import type { Socket } from "node:net";
import type { WebSocket } from "ws";

/** Heartbeat interval (ms). Twice this must be less than 6 s, the timeout of a page's command. */
const HEARTBEAT_MS = 2500;

/** If the last heartbeat was longer ago than this (ms), this machine has slept or was blocked. */
const MAX_DELAY_MS = 2 * HEARTBEAT_MS;

/**
 * Closes a page's WebSocket that stops responding, before data that the page has sent since then can arrive late.
 * Browsers reply to a ping automatically, even if the page is busy. Call this before you add other listeners for the
 * page's messages.
 */
export function monitorHeartbeat(client: WebSocket, socket: Socket): void {
  let lastBeat = Date.now();
  let hasReplied = true;
  /** Bytes that were waiting for the network at the last heartbeat, and bytes that had been sent by then. */
  let [waitingBytes, sentBytes] = [0, 0];

  const timer = setInterval(() => {
    // Messages that waited while this machine slept are read after this callback. Drop them.
    if (Date.now() - lastBeat > MAX_DELAY_MS) return client.terminate();
    const sentNow = socket.bytesWritten - socket.writableLength;
    // A stream can delay the pong. While its data still flows, the page is online.
    const isFlowing = waitingBytes > 0 && sentNow > sentBytes;
    [waitingBytes, sentBytes, lastBeat] = [socket.writableLength, sentNow, Date.now()];
    if (hasReplied) client.ping();
    else if (!isFlowing) client.terminate();
    hasReplied = false;
  }, HEARTBEAT_MS);
  client.on("pong", () => {
    hasReplied = true;
  });
  client.on("message", () => {
    // The message may have waited while this machine slept.
    if (Date.now() - lastBeat > MAX_DELAY_MS) client.terminate();
  });
  client.on("close", () => clearInterval(timer));
}
