import { createSocket } from "node:dgram";
import { once } from "node:events";
import { createServer } from "node:net";
import type { DemoPorts } from "./settings";

/** The demo home's UDP ports; all other ports are TCP. */
const BY_UDP: (keyof DemoPorts)[] = ["discovery", "hotspots", "music", "intercom", "intercomCommands"];

async function isTaken(name: string, port: number): Promise<boolean> {
  const probe = BY_UDP.some((one) => one === name) ? createSocket("udp4") : createServer();
  const opened = once(probe, "listening");
  if ("bind" in probe) probe.bind(port, "127.0.0.1");
  else probe.listen(port, "127.0.0.1");
  try {
    await opened;
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === "EADDRINUSE";
  }
  await new Promise<void>((done) => void probe.close(done));
  return false;
}

/** Returns the ports that other programs use, each with the name of its setting. */
export async function takenPorts(ports: Record<string, number>): Promise<string[]> {
  const taken: string[] = [];
  for (const [name, port] of Object.entries(ports)) if (await isTaken(name, port)) taken.push(`${name} ${port}`);
  return taken;
}
