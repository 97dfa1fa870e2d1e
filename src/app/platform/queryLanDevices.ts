import type { Fields } from "#app/base/records";
import type { NearbyAddress } from "../../settings";
import { openLanSocket } from "./lanSocket";

/** Interval at which a message is repeated (ms), because datagrams may get lost. */
const AGAIN = 1000;

export interface LanQuery {
  /**
   * Repeats this message instead of the last one, by default to all devices. The query times out after `patience` (ms).
   */
  say(message: object, patience: number, address?: string): void;
  end(): void;
}

/** Queries devices in the home network until `end` is called. `silent` is called on a timeout or network error. */
export function queryLanDevices(
  place: NearbyAddress,
  hear: (message: Fields, address: string) => void,
  silent: () => void = () => {},
): LanQuery {
  let again: ReturnType<typeof setInterval> | undefined;
  let giveUp: ReturnType<typeof setTimeout> | undefined;
  let isOver = false;
  const hush = () => {
    clearInterval(again);
    clearTimeout(giveUp);
  };
  const end = () => {
    if (isOver) return;
    isOver = true;
    hush();
    nearby.close();
  };
  const fall = () => {
    if (isOver) return;
    end();
    silent();
  };
  const nearby = openLanSocket(place, (message, address) => !isOver && hear(message, address), fall);
  const say = (message: object, patience: number, address?: string) => {
    hush();
    const speak = () => nearby.say({ ...message }, address);
    speak();
    again = setInterval(speak, AGAIN);
    giveUp = setTimeout(fall, patience);
  };
  return { say, end };
}
