import type { Fields } from "#app/base/records";
import type { NearbyAddress } from "../../settings";
import { openLanSocket } from "./lanSocket";

/** Between two times of saying the same: datagrams get lost. */
const AGAIN = 1000;

export interface LanQuery {
  /** Goes on with this, to one or to all, again and again; after `patience` (ms) the talk ends by itself. */
  say(message: object, patience: number, address?: string): void;
  end(): void;
}

/** Asks devices near until the talk ends. `handleStationFrame` isn't called after that, `silent` only when it ended by itself. */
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
