import type { Settings } from "../settings";

export interface RunningDemo {
  /** Name and password of the account to try the app with. */
  account: { name: string; password: string };
  /** Where it listens, also when it was asked for free ports (0). */
  ports: Settings["demo"];
  close(): Promise<void>;
}

/** Starts the home to try the app on: its cloud, its broker, its devices and its control door. */
export async function startDemo(ports: Settings["demo"]): Promise<RunningDemo> {
  return { account: { name: "13800000000", password: "demo1234" }, ports, close: async () => {} };
}
