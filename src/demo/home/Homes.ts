import type { Account } from "../cloud/Accounts";
import { emptyHouse } from "../house/emptyHouse";
import type { House } from "../house/House";
import { type Label, newDevices } from "../house/newDevices";
import type { DemoHome } from "./DemoHome";
import { runHeatingSchedules } from "./runHeatingSchedules";

const inBoxes = () => new Map(Object.values(newDevices).map((label): [string, Label] => [label.deviceKey, label]));

/** The homes of all accounts. Each receives and sends messages only in its own domain at the broker. */
export class Homes {
  /** Keys of new devices that have joined the network. */
  readonly networked = new Set<string>();
  /** Labels of the devices that can be added, by key: new ones, and deleted ones that need no printed label. */
  labels = inBoxes();
  readonly #all = new Map<string, DemoHome>();

  constructor(private readonly open: (domain: string, house: House) => DemoHome) {}

  /** Returns the home of an account. A new account gets this house. */
  of({ id, domain }: Account, house = emptyHouse(id)): DemoHome {
    const home = this.#all.get(domain) ?? this.open(domain, house);
    this.#all.set(domain, home);
    return home;
  }

  /** Returns the home of a domain as a list, which can be empty. Defaults to all homes. */
  among(domain?: string): DemoHome[] {
    return domain === undefined ? [...this.#all.values()] : [this.#all.get(domain) ?? []].flat();
  }

  /** Whether the device is in any home. */
  hold(key: string): boolean {
    return this.among().some((home) => home.find(key) !== undefined);
  }

  /** Makes all new devices available again. */
  reset(): void {
    this.networked.clear();
    this.labels = inBoxes();
  }

  /** Passes a phone's message to its home. */
  receive(topic: string, payload: string): void {
    const [domain] = topic.split("/", 1);
    this.#all.get(domain)?.receive(topic.slice(domain.length + 1), payload);
  }

  /** Runs what is due in this second, in all homes. */
  runDue(second: Date): void {
    for (const home of this.#all.values()) {
      home.schedule(0, () => home.linkages.tick(second));
      home.schedule(0, () => runHeatingSchedules(home, second));
    }
  }

  close(): void {
    for (const home of this.#all.values()) home.close();
  }
}
