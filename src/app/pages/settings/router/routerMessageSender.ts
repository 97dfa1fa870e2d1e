import { addListener } from "#app/base/events";
import { parseRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { publishToRouterWithResult } from "#app/communication/command/Mqtt";
import { topicOf } from "#app/communication/sync/broker";
import type { RouterRequest } from "#app/widgets/hooks/useHomeRouter";

const readsSettings = (operation: unknown): boolean => String(operation).endsWith("-get");

/** Whether `reply` belongs to this message, not to that of another phone. Results may lack their operation. */
function isReplyTo(message: string, reply: string): boolean {
  const sent = parseRecord(message)?.["opIdentification"];
  const { opIdentification: received, resultCode }: Fields = parseRecord(reply) ?? {};
  if (!readsSettings(sent)) return !readsSettings(received);
  // The reply to a read is the settings or an error. A success without settings belongs to another phone's save.
  return resultCode === undefined ? received === sent : String(resultCode) !== "1" && (received ?? sent) === sent;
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
