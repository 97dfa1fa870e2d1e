import type { HouseRecord, TopicMessage } from "./records";

/** What the events carry; a name that isn't listed carries whatever its emitter gives. */
interface Payloads {
  defence: TopicMessage | undefined;
  scene: TopicMessage | undefined;
  room: TopicMessage | undefined;
  intercom: TopicMessage | string;
  device: TopicMessage;
  vdevice: TopicMessage;
  deviceState: TopicMessage | { data: string };
  router: TopicMessage;
  localControlTCPClose: string;
  mqttConnectionChanged: boolean;
  houseInfoUpdate: HouseRecord;
}

type Payload<N extends string> = N extends keyof Payloads ? Payloads[N] : unknown;

export interface Subscription {
  remove(): void;
}

const listeners = new Map<string, ((payload: never) => void)[]>();

const counts = new Map<string, number>();

/** How often this event came: who begins to listen late can tell that one was missed. */
export const timesEmitted = (name: string): number => counts.get(name) ?? 0;

/** Whether anybody listens. */
export const isHeard = (name: string): boolean => (listeners.get(name) ?? []).length > 0;

/**
 * Calls every listener of the name at once, in the order they were added. Who removes itself meanwhile disturbs no
 * other, nor does one that fails: a faulty screen must not keep an answer from who waits for it.
 */
export function emit<N extends string>(name: N, payload?: Payload<N>): void {
  counts.set(name, timesEmitted(name) + 1);
  for (const listener of [...(listeners.get(name) ?? [])]) {
    try {
      listener(payload as never);
    } catch (error) {
      console.error(name, error);
    }
  }
}

export function addListener<N extends string>(name: N, callback: (payload: Payload<N>) => void): Subscription {
  const own = (payload: never) => callback(payload);
  listeners.set(name, [...(listeners.get(name) ?? []), own]);
  return {
    remove() {
      listeners.set(
        name,
        (listeners.get(name) ?? []).filter((other) => other !== own),
      );
    },
  };
}
