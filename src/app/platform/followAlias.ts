import { debug } from "../base/debug";
import { parseRecord } from "../base/parseJson";
import type { Fields } from "../base/records";
import { renewSecret } from "./http";
import { type PipeTarget, pipeUrl } from "./pipeUrl";

const RETRY = 5000;

/**
 * Gets the notifications for an alias until told to stop. The service knows a phone by its open connection: one record
 * a line, first the phone's alias, then what there is to notify. A lost connection comes back by itself.
 */
export function followAlias(service: PipeTarget, alias: string, receive: (notification: Fields) => void): () => void {
  let socket: WebSocket;
  let timer: ReturnType<typeof setTimeout>;
  let ended = false;
  const connect = () => {
    if (ended) return;
    const decoder = new TextDecoder();
    let unread = "";
    socket = new WebSocket(pipeUrl(service));
    socket.binaryType = "arraybuffer";
    socket.onopen = () => socket.send(`${JSON.stringify({ alias })}\n`);
    socket.onmessage = ({ data }) => {
      const lines = (unread + decoder.decode(data, { stream: true })).split("\n");
      unread = lines.pop()!;
      for (const notification of lines.map(parseRecord)) if (notification) receive(notification);
    };
    // The host may have been started anew meanwhile.
    const again = () => renewSecret().catch(debug).then(connect);
    socket.onclose = () => {
      timer = setTimeout(again, RETRY);
    };
  };
  connect();
  return () => {
    ended = true;
    clearTimeout(timer);
    socket.onmessage = null;
    socket.onclose = null;
    socket.close();
  };
}
