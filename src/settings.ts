import { existsSync, readFileSync } from "node:fs";

/** One server set, as the page's own record of it. */
export interface ServerSet {
  protocol: string;
  ip: string;
  port: string;
  IP: string;
  mqtt_host_port: [host: string, port: number, tls: boolean, protocol: string];
  account_web_url: string;
}

export type ServerSets = Record<"product" | "development" | "test", ServerSet>;

interface ServerAddresses {
  /** Base address of the REST service. */
  rest: string;
  /** "ssl://host:port" or "tcp://host:port". */
  broker: string;
  /** Web site with the pages for registration and passwords. */
  web: string;
}

export interface Settings {
  /** Where the app is served. */
  port: number;
  /** Ports of the demo home. */
  demo: { rest: number; broker: number; control: number };
  /** The real cloud; without it the app opens on the demo home. */
  servers?: Partial<Record<keyof ServerSets, ServerAddresses>>;
}

const DEFAULTS: Settings = { port: 8700, demo: { rest: 8701, broker: 8702, control: 8703 } };

/** Reads the settings file that HOME_SETTINGS names, or settings.json, over the defaults. */
export function readSettings(): Settings {
  const path = process.env["HOME_SETTINGS"] ?? "settings.json";
  const own = existsSync(path) ? JSON.parse(readFileSync(path, "utf8")) : {};
  return { ...DEFAULTS, ...own, demo: { ...DEFAULTS.demo, ...own.demo } };
}

function serverSet({ rest, broker, web }: ServerAddresses): ServerSet {
  const restUrl = new URL(rest);
  const protocol = restUrl.protocol.slice(0, -1);
  const port = restUrl.port || (protocol === "https" ? "443" : "80");
  const brokerUrl = new URL(broker.replace(/^ssl:/, "https:").replace(/^tcp:/, "http:"));
  const tls = broker.startsWith("ssl:");
  return {
    protocol,
    ip: restUrl.hostname,
    port,
    IP: `${protocol}://${restUrl.hostname}:${port}`,
    mqtt_host_port: [brokerUrl.hostname, Number(brokerUrl.port || (tls ? 443 : 80)), tls, tls ? "ssl" : "tcp"],
    account_web_url: web,
  };
}

/** The three server sets; what the settings leave open points at the demo home. */
export function serverSets({ servers = {}, demo }: Settings): ServerSets {
  const home = serverSet({
    rest: `http://127.0.0.1:${demo.rest}`,
    broker: `tcp://127.0.0.1:${demo.broker}`,
    web: `http://127.0.0.1:${demo.rest}`,
  });
  const product = servers.product ? serverSet(servers.product) : home;
  return {
    product,
    development: servers.development ? serverSet(servers.development) : product,
    test: servers.test ? serverSet(servers.test) : product,
  };
}
