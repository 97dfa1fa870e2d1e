import type { DemoPorts } from "../settings";
import { Broker } from "./Broker";
import { Accounts } from "./cloud/Accounts";
import { Cloud } from "./cloud/Cloud";
import { controlDoor } from "./control";
import { DemoHome } from "./DemoHome";
import { Homes } from "./Homes";
import { buildHouse } from "./house/buildHouse";
import { demoHouse } from "./house/demoHouse";
import { ReportStream } from "./ReportStream";
import { serve } from "./server";

export interface RunningDemo {
  /** Name and password of the account to try the app with. */
  account: { name: string; password: string };
  /** Where it listens, also when it was asked for free ports (0). */
  ports: DemoPorts;
  close(): Promise<void>;
}

/** Starts the home to try the app on: its cloud, its broker, its devices and its control door. */
export async function startDemo(ports: DemoPorts, plan = demoHouse): Promise<RunningDemo> {
  const accounts = new Accounts((account) => homes.of(account).notice("logout", {}));
  const { phone, password } = accounts.demo;
  const broker = new Broker(ports.broker, {
    domainOf: (name, secret) => accounts.domainOf(name, secret),
    received: (topic, payload) => homes.receive(topic, payload),
  });
  const homes = new Homes(
    (domain, house) =>
      new DemoHome(house, (topic, message) => broker.publish(`${domain}/${topic}`, JSON.stringify(message))),
  );
  const home = homes.of(accounts.demo, buildHouse(plan));
  const cloud = new Cloud(homes, accounts);
  const reports = new ReportStream(home);

  const started: { close(): unknown }[] = [homes, reports, broker];
  const close = async () => {
    await Promise.all(started.map((part) => part.close()));
  };
  try {
    await broker.start();
    const rest = await serve(ports.rest, (call) => cloud.answer(call));
    started.push(rest);
    const control = await serve(ports.control, controlDoor({ home, cloud, accounts, broker, reports }));
    started.push(control);
    return {
      account: { name: phone, password },
      ports: { ...ports, rest: rest.port, broker: broker.port, control: control.port },
      close,
    };
  } catch (error) {
    await close();
    throw error;
  }
}
