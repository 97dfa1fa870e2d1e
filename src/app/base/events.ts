import type { Payloads } from "./Payloads";

export type EventName = keyof Payloads;

/** An event that always carries something isn't told without it. */
type Carried<N extends EventName> = undefined extends Payloads[N] ? [payload?: Payloads[N]] : [payload: Payloads[N]];

export interface Subscription {
  remove(): void;
}

const listeners = new Map<EventName, ((payload: never) => void)[]>();

const counts = new Map<EventName, number>();

/** How often this event came: who begins to listen late can tell that one was missed. */
export const timesEmitted = (name: EventName): number => counts.get(name) ?? 0;

/** Whether anybody listens. */
export const hasListeners = (name: EventName): boolean => (listeners.get(name) ?? []).length > 0;

/**
 * Calls every listener of the name at once, in the order they were added. Who removes itself meanwhile disturbs no
 * other, nor does one that fails: a faulty screen must not keep an answer from who waits for it.
 */
export function emit<N extends EventName>(name: N, ...[payload]: Carried<N>): void {
  counts.set(name, timesEmitted(name) + 1);
  for (const listener of [...(listeners.get(name) ?? [])]) {
    try {
      listener(payload as never);
    } catch (error) {
      console.error(name, error);
    }
  }
}

export function addListener<N extends EventName>(name: N, callback: (payload: Payloads[N]) => void): Subscription {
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
