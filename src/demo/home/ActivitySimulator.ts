import { convertSnToType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";
import { camerasOf, seedMotionHistory, simulateMotion } from "../cameras/motion";
import type { Device } from "../devices/Device";
import { kindOf } from "../devices/deviceKinds";
import { sensors } from "../devices/sensors";
import type { Home } from "./Home";

/** So often (ms) one of the devices notices something, by turns. */
const TURN = 6000;

/** How likely somebody moves before a camera in that time. */
const MOVEMENT = 0.01;

/** A little more or less than before, within what is usual at home. */
function drift(now: number, step: number, low: number, high: number): number {
  const next = now + (Math.random() * 2 - 1) * step;
  return Math.round(Math.min(Math.max(next, low), high) * 10) / 10;
}

/** How the readings of sensors go on. */
const readings: Record<string, (now: never) => unknown> = {
  people: (isThere: boolean) => (Math.random() < 0.3 ? !isThere : isThere),
  temperature: (now: number) => drift(now, 0.4, 18, 28),
  humidness: (now: number) => Math.round(drift(now, 2, 35, 70)),
  illumination: (now: number) => Math.round(drift(now, 20, 5, 450)),
  light: (now: number) => Math.round(drift(now, 5, 1, 100)),
};

const isSensor = ({ record }: Device): boolean => convertSnToType(record.sn) in sensors;

/** What a device tells of the house around it. */
function noticed({ record, state, load }: Device): Fields {
  if (load) return kindOf(record.sn)!.measure!(load);
  const known = Object.entries(state.function).filter(([field]) => Object.hasOwn(readings, field));
  return Object.fromEntries(known.map(([field, now]) => [field, readings[field](now as never)]));
}

/** People who live in the home: its sensors and meters tell of them. */
export class ActivitySimulator {
  #timer?: NodeJS.Timeout;

  constructor(private readonly home: Home) {}

  start(): void {
    const { home } = this;
    seedMotionHistory(home);
    let turn = 0;
    this.#timer = setInterval(() => {
      const devices = [...home.house.devices.values()].filter((device) => device.load || isSensor(device));
      const device = devices[turn++ % devices.length];
      if (device && home.isReachable(device)) home.happen(device, noticed(device));
      const cameras = camerasOf(home);
      if (cameras.length > 0 && Math.random() < MOVEMENT) simulateMotion(home, cameras[turn % cameras.length]);
    }, TURN);
  }

  close(): void {
    clearInterval(this.#timer);
  }
}
