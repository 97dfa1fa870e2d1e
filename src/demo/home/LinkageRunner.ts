import type { Fields } from "#app/base/records";
import { isAllowed } from "../clock/isAllowed";
import type { Device } from "../devices/Device";
import type { House } from "../house/House";
import { isTriggered, type Moment, triggerDevices } from "./conditions";
import type { Home } from "./Home";

/** So often one may start as a consequence of the same event: those that start themselves would never end. */
const ROUNDS = 3;

/** By the key of a device, what waits for it. */
const awaited = new WeakMap<House["scenes"], Map<string, Fields[]>>();

function waitingFor({ scenes }: House, deviceKey: string): Fields[] | undefined {
  let byDevice = awaited.get(scenes);
  if (!byDevice) {
    byDevice = new Map();
    for (const scene of scenes.values())
      for (const key of triggerDevices(scene)) byDevice.set(key, [...(byDevice.get(key) ?? []), scene]);
    awaited.set(scenes, byDevice);
  }
  return byDevice.get(deviceKey);
}

/** Starts linkages, and scenes with a timer, when what they wait for comes true. */
export class LinkageRunner {
  /** How often each has started since the event whose consequences run now. */
  #starts?: Map<Fields, number>;

  constructor(private readonly home: Home) {}

  /** The act as a consequence of what runs now, whenever it is done. */
  consequence(act: () => void): () => void {
    const starts = this.#starts;
    return () => this.#after(starts, act);
  }

  #after(starts: Map<Fields, number> | undefined, act: () => void): void {
    const others = this.#starts;
    this.#starts = starts;
    try {
      act();
    } finally {
      this.#starts = others;
    }
  }

  /** A device has reported these fields; `before` is the state that it told of last. */
  hear(device: Device, before: Fields, { sno, function: news }: Fields): void {
    const waiting = waitingFor(this.home.house, device.record.deviceKey);
    // Who asks is also told what has passed long ago.
    const report = { device, before, news: sno === undefined ? (news ?? {}) : {} };
    if (waiting) this.#look(waiting, { at: new Date(this.home.now()), report });
  }

  /** The clock shows another second. */
  tick(at: Date): void {
    this.#look([...this.home.house.scenes.values()], { at });
  }

  /** All are looked at before the first one changes the house. */
  #look(scenes: Fields[], moment: Moment): void {
    const { house } = this.home;
    const due = scenes.filter(
      (scene) =>
        scene["state"] !== "disable" &&
        isTriggered(house, scene, moment) &&
        isAllowed(scene["dateCondition"] ?? {}, moment.at),
    );
    if (due.length === 0) return;
    const starts = this.#starts ?? new Map<Fields, number>();
    this.#after(starts, () => {
      for (const scene of due) {
        const count = (starts.get(scene) ?? 0) + 1;
        starts.set(scene, count);
        if (count <= ROUNDS) this.home.run(scene);
      }
    });
  }
}
