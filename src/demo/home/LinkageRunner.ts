import type { Fields } from "#app/base/records";
import { isWithinDateCondition } from "../clock/isWithinDateCondition";
import type { Device } from "../devices/Device";
import type { House } from "../house/House";
import { type HomeEvent, isTriggered, triggerDevices } from "./conditions";
import type { Home } from "./Home";

/** Maximum runs of a linkage per event: linkages that trigger themselves would never end. */
const MAX_STARTS = 3;

/** The linkages that a device can trigger, by its key. Cached for each `scenes` map. */
const linkagesByDevice = new WeakMap<House["scenes"], Map<string, Fields[]>>();

function linkagesFor({ scenes }: House, deviceKey: string): Fields[] | undefined {
  let byDevice = linkagesByDevice.get(scenes);
  if (!byDevice) {
    byDevice = new Map();
    for (const scene of scenes.values())
      for (const key of triggerDevices(scene)) byDevice.set(key, [...(byDevice.get(key) ?? []), scene]);
    linkagesByDevice.set(scenes, byDevice);
  }
  return byDevice.get(deviceKey);
}

/** Starts linkages, and scenes with a timer, when their conditions become true. */
export class LinkageRunner {
  /** How often each linkage has started since the event whose consequences are running. */
  #starts?: Map<Fields, number>;

  constructor(private readonly home: Home) {}

  /** Returns a function that calls `task` as a consequence of the current event, also if it is called later. */
  consequence(task: () => void): () => void {
    const starts = this.#starts;
    return () => this.#after(starts, task);
  }

  #after(starts: Map<Fields, number> | undefined, task: () => void): void {
    const previous = this.#starts;
    this.#starts = starts;
    try {
      task();
    } finally {
      this.#starts = previous;
    }
  }

  /** Handles a device's report. `before` is the state that the device reported last. */
  handleReport(device: Device, before: Fields, { sno, function: changes }: Fields): void {
    const waiting = linkagesFor(this.home.house, device.record.deviceKey);
    // The reply to a read request also contains old events.
    const report = { device, before, changes: sno === undefined ? (changes ?? {}) : {} };
    if (waiting) this.#look(waiting, { at: new Date(this.home.now()), report });
  }

  /** Called for each second of the clock. */
  tick(at: Date): void {
    this.#look([...this.home.house.scenes.values()], { at });
  }

  /** Checks all conditions before the first linkage changes the house. */
  #look(scenes: Fields[], moment: HomeEvent): void {
    const { house } = this.home;
    const due = scenes.filter(
      (scene) =>
        scene["state"] !== "disable" &&
        isTriggered(house, scene, moment) &&
        isWithinDateCondition(scene["dateCondition"] ?? {}, moment.at),
    );
    if (due.length === 0) return;
    const starts = this.#starts ?? new Map<Fields, number>();
    this.#after(starts, () => {
      for (const scene of due) {
        const count = (starts.get(scene) ?? 0) + 1;
        starts.set(scene, count);
        if (count <= MAX_STARTS) this.home.run(scene);
      }
    });
  }
}
