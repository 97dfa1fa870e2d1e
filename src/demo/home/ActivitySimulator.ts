import { convertSnToType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";
import { camerasOf, seedMotionHistory, simulateMotion } from "../cameras/motion";
import type { Device } from "../devices/Device";
import { kindOf } from "../devices/deviceKinds";
import { sensors } from "../devices/sensors";
import type { Home } from "./Home";

/** Time between the reports of two devices (ms), which take turns. */
const REPORT_INTERVAL_MS = 6000;

/** Probability of motion in front of a camera in that time. */
const MOTION_PROBABILITY = 0.01;

/** Returns a slightly changed value, within the range that is usual in a home. */
function drift(now: number, step: number, low: number, high: number): number {
  const next = now + (Math.random() * 2 - 1) * step;
  return Math.round(Math.min(Math.max(next, low), high) * 10) / 10;
}

/** Functions that return the next reading, by field. */
const readings: Record<string, (now: never) => unknown> = {
  people: (isThere: boolean) => (Math.random() < 0.3 ? !isThere : isThere),
  temperature: (now: number) => drift(now, 0.4, 18, 28),
  humidness: (now: number) => Math.round(drift(now, 2, 35, 70)),
  illumination: (now: number) => Math.round(drift(now, 20, 5, 450)),
  light: (now: number) => Math.round(drift(now, 5, 1, 100)),
};

const isSensor = ({ record }: Device): boolean => convertSnToType(record.sn) in sensors;

/** Returns the next readings of a device. */
function nextReadings({ record, state, load }: Device): Fields {
  if (load) return kindOf(record.sn)!.measure!(load);
  const known = Object.entries(state.function).filter(([field]) => Object.hasOwn(readings, field));
  return Object.fromEntries(known.map(([field, now]) => [field, readings[field](now as never)]));
}

/** Simulates people who live in the home, so that the readings of its sensors and meters change. */
export class ActivitySimulator {
  #timer?: NodeJS.Timeout;

  constructor(private readonly home: Home) {}

  start(): void {
    const { home } = this;
    seedMotionHistory(home);
    let nextIndex = 0;
    this.#timer = setInterval(() => {
      const devices = [...home.house.devices.values()].filter((device) => device.load || isSensor(device));
      const device = devices[nextIndex++ % devices.length];
      if (device && home.isReachable(device)) home.simulateChange(device, nextReadings(device));
      const cameras = camerasOf(home);
      if (cameras.length > 0 && Math.random() < MOTION_PROBABILITY)
        simulateMotion(home, cameras[nextIndex % cameras.length]);
    }, REPORT_INTERVAL_MS);
  }

  close(): void {
    clearInterval(this.#timer);
  }
}
