import type { Account } from "./cloud/Accounts";
import type { DemoHome } from "./DemoHome";
import { emptyHouse } from "./house/emptyHouse";
import type { House } from "./house/House";

/** The homes of all accounts; each hears and says only what lies in its own domain at the broker. */
export class Homes {
  /** Keys of new devices that have been told their network. */
  readonly networked = new Set<string>();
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

  /** Takes a message from a phone. */
  receive(topic: string, payload: string): void {
    const [domain] = topic.split("/", 1);
    this.#all.get(domain)?.receive(topic.slice(domain.length + 1), payload);
  }

  /** Has each home do what is due this second. */
  runDue(second: Date): void {
    for (const home of this.#all.values()) home.later(0, () => home.linkages.tick(second));
  }

  close(): void {
    for (const home of this.#all.values()) home.close();
  }
}
