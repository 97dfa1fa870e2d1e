import { addListener } from "#app/base/events";
import { parseRecord } from "#app/base/parseJson";
import { publishToRouterWithResult } from "#app/communication/command/Mqtt";
import { topicOf } from "#app/communication/sync/broker";
import type { RouterRequest } from "#app/widgets/hooks/useHomeRouter";

const operationOf = (text: string): string => String(parseRecord(text)?.["opIdentification"]);
const readsSettings = (operation: string): boolean => operation.endsWith("-get");

/** Whether `reply` belongs to this message, not to that of another phone. Results may lack their operation. */
function isReplyTo(message: string, reply: string): boolean {
  const [sent, received] = [operationOf(message), operationOf(reply)];
  return readsSettings(sent) ? received === sent : !readsSettings(received);
}

/**
 * Sends a message to a router through the cloud. Replies to other phones and messages of other routers arrive, too.
 * `isReply` recognizes the reply among the messages of this router.
 */
export const routerMessageSender =
  (key: string, text: string, isReply = isReplyTo): RouterRequest["send"] =>
  (done) => {
    const topicPrefix = topicOf(key, "");
    const listener = addListener("router", ({ topic, data }) => {
      if (!topic.startsWith(topicPrefix) || !isReply(text, data)) return;
      listener.remove();
      done(true, data);
    });
    publishToRouterWithResult(key, text);
    return () => listener.remove();
  };
