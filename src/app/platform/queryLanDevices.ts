import type { Fields } from "#app/base/records";
import type { NearbyAddress } from "../../settings";
import { openLanSocket } from "./lanSocket";

/** Interval at which a message is repeated (ms), because datagrams may get lost. */
const REPEAT_MS = 1000;

export interface LanQuery {
  /** Repeats this message instead of the last one, by default to all devices. `timeoutMs` limits the whole query. */
  send(message: object, timeoutMs: number, address?: string): void;
  end(): void;
}

/** Queries devices in the home network until `end` is called. `onTimeout` is called on a timeout or network error. */
export function queryLanDevices(
  address: NearbyAddress,
  onMessage: (message: Fields, address: string) => void,
  onTimeout: () => void = () => {},
): LanQuery {
  let repeatTimer: ReturnType<typeof setInterval> | undefined;
  let timeoutTimer: ReturnType<typeof setTimeout> | undefined;
  let isEnded = false;
  const clearTimers = () => {
    clearInterval(repeatTimer);
    clearTimeout(timeoutTimer);
  };
  const end = () => {
    if (isEnded) return;
    isEnded = true;
    clearTimers();
    socket.close();
  };
  const fail = () => {
    if (isEnded) return;
    end();
    onTimeout();
  };
  const socket = openLanSocket(address, (message, address) => !isEnded && onMessage(message, address), fail);
  const send = (message: object, timeoutMs: number, address?: string) => {
    clearTimers();
    const sendOnce = () => socket.send({ ...message }, address);
    sendOnce();
    repeatTimer = setInterval(sendOnce, REPEAT_MS);
    timeoutTimer = setTimeout(fail, timeoutMs);
  };
  return { send, end };
}
