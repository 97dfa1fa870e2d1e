import type { Account } from "../cloud/Accounts";
import { emptyHouse } from "../house/emptyHouse";
import type { House } from "../house/House";
import { type Label, newDevices } from "../house/newDevices";
import type { DemoHome } from "./DemoHome";
import { runHeatingSchedules } from "./runHeatingSchedules";

const inBoxes = () => new Map(Object.values(newDevices).map((label): [string, Label] => [label.deviceKey, label]));

/** The homes of all accounts; each hears and says only what lies in its own domain at the broker. */
export class Homes {
  /** Keys of new devices that have been told their network. */
  readonly networked = new Set<string>();
  /** What can be added to a home, by its key: new devices, and those that were deleted and can be found without a label. */
  labels = inBoxes();
  readonly #all = new Map<string, DemoHome>();

  constructor(private readonly open: (domain: string, house: House) => DemoHome) {}

  /** An account that is new here moves into this house. */
  of({ id, domain }: Account, house = emptyHouse(id)): DemoHome {
    const home = this.#all.get(domain) ?? this.open(domain, house);
    this.#all.set(domain, home);
    return home;
  }

  /** The one home of a domain, or all of them. */
  among(domain?: string): DemoHome[] {
    return domain === undefined ? [...this.#all.values()] : [this.#all.get(domain) ?? []].flat();
  }

  /** Whether somebody has this device. */
  hold(key: string): boolean {
    return this.among().some((home) => home.find(key) !== undefined);
  }

  /** All that is new is in its box again. */
  reset(): void {
    this.networked.clear();
    this.labels = inBoxes();
  }

  /** Takes a message from a phone. */
  receive(topic: string, payload: string): void {
    const [domain] = topic.split("/", 1);
    this.#all.get(domain)?.receive(topic.slice(domain.length + 1), payload);
  }

  /** Has each home do what is due this second. */
  runDue(second: Date): void {
    for (const home of this.#all.values()) {
      home.later(0, () => home.linkages.tick(second));
      home.later(0, () => runHeatingSchedules(home, second));
    }
  }

  close(): void {
    for (const home of this.#all.values()) home.close();
  }
}
