import type { Fields } from "#app/base/records";
import type { Device } from "../devices/Device";
import type { Home } from "../home/Home";
import { REJECTED_REPLY, RouterSetup } from "./RouterSetup";

/** Duration of a restart (ms). */
const RESTART_MS = 3000;

const isRouter = (device?: Device): device is Device => device?.record.sn?.startsWith("3173301") === true;

/** The home's router: a gateway that also handles messages about its network settings, and has a command line. */
export class Router {
  readonly setup = new RouterSetup();

  constructor(
    private readonly home: Home,
    private readonly publish: (topic: string, message: Fields) => void,
  ) {}

  /** Handles a message. The reply has a different topic than the gateway's reports. */
  receive(key: string, message: Fields): void {
    const device = this.home.house.gateways.get(key);
    if (!isRouter(device)) return;
    this.#withFaults(device, (isRefused) => {
      if (!this.home.isReachable(device)) return;
      const { opIdentification } = message;
      this.publish(
        `${key}/router${key}`,
        isRefused ? { opIdentification, ...REJECTED_REPLY } : this.setup.answer(message),
      );
      if (opIdentification === "restart-set" && !isRefused) this.#restart(device);
    });
  }

  /** Runs a program on the command line. */
  run = ([program, ...words]: string[], print: (output?: string) => void): void => {
    const device = [...this.home.house.gateways.values()].find(isRouter);
    this.#withFaults(device, (isRefused) => {
      const answer = program === "rapid" ? (isRefused ? REJECTED_REPLY : this.setup.rapid(words)) : undefined;
      print(answer && JSON.stringify(answer));
    });
  };

  /** Applies the injected faults of the gateway. */
  #withFaults(device: Device | undefined, task: (isRefused: boolean) => void): void {
    const { silent, delay = 0, errorCode } = this.home.faultsOf(device?.record.deviceKey ?? "");
    if (!silent) this.home.schedule(delay, () => task(Boolean(errorCode)));
  }

  #restart(device: Device): void {
    const setOffline = (offline: boolean) => {
      device.record.offline = offline;
      this.home.report(device, { offline });
    };
    setOffline(true);
    this.home.schedule(RESTART_MS, () => setOffline(false));
  }
}
