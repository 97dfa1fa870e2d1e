import { addListener } from "#app/base/events";
import { publishToRouterWithResult } from "#app/communication/command/Mqtt";
import { topicOf } from "#app/communication/sync/broker";
import type { RouterRequest } from "#app/widgets/hooks/useHomeRouter";

/**
 * Sends a message to a router through the cloud. Other routers may send messages, too, so only one with this key is the
 * reply.
 */
export const routerMessageSender =
  (key: string, text: string): RouterRequest["send"] =>
  (done) => {
    const topicPrefix = topicOf(key, "");
    const listener = addListener("router", ({ topic, data }) => {
      if (!topic.startsWith(topicPrefix)) return;
      listener.remove();
      done(true, data);
    });
    publishToRouterWithResult(key, text);
    return () => listener.remove();
  };
