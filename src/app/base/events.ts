import type { Payloads } from "./Payloads";

export type EventName = keyof Payloads;

/** Makes the payload optional only for events that may have none. */
type PayloadArgs<N extends EventName> = undefined extends Payloads[N]
  ? [payload?: Payloads[N]]
  : [payload: Payloads[N]];

export interface Subscription {
  remove(): void;
}

const listeners = new Map<EventName, ((payload: never) => void)[]>();

const counts = new Map<EventName, number>();

/** Returns how often the event was emitted, so that a late listener can detect one that it missed. */
export const timesEmitted = (name: EventName): number => counts.get(name) ?? 0;

export const hasListeners = (name: EventName): boolean => (listeners.get(name) ?? []).length > 0;

/**
 * Calls all listeners of the event synchronously, in the order in which they were added. A listener may remove itself.
 * A listener that throws doesn't stop the others: otherwise a faulty screen could block a reply that other code needs.
 */
export function emit<N extends EventName>(name: N, ...[payload]: PayloadArgs<N>): void {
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
  const listener = (payload: never) => callback(payload);
  listeners.set(name, [...(listeners.get(name) ?? []), listener]);
  return {
    remove() {
      listeners.set(
        name,
        (listeners.get(name) ?? []).filter((other) => other !== listener),
      );
    },
  };
}
