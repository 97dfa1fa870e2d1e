import { existsSync, readFileSync } from "node:fs";
import type { HomePorts } from "./host/homeNetwork";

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

/** Where the demo home listens; 0 takes any free port. */
export interface DemoPorts {
  rest: number;
  broker: number;
  /** The door by which tests make things happen. */
  control: number;
  /** The push service. */
  push: number;
  /** Its gateway on the home's network: UDP to be found, TCP to be commanded. */
  discovery: number;
  gateway: number;
}

export const FREE_PORTS: DemoPorts = { rest: 0, broker: 0, control: 0, push: 0, discovery: 0, gateway: 0 };

/** How gateways on the home's network are found and reached. */
export interface GatewayAddresses {
  /** Where a search goes: to everybody on the network, or to one address. */
  search: string;
  /** The UDP port where gateways hear it. */
  discovery: number;
  /** The UDP port that it comes from; 0 takes any free one. */
  from: number;
  /** The TCP port where gateways take commands. */
  link: number;
}

export interface Settings {
  /** Where the app is served. */
  port: number;
  demo: DemoPorts;
  /** Where they differ from the usual ones. */
  gateways?: Partial<GatewayAddresses>;
  /** The real cloud; without it the app opens on the demo home. */
  servers?: Partial<Record<keyof ServerSets, ServerAddresses>>;
}

const DEFAULTS: Settings = {
  port: 8700,
  demo: { rest: 8701, broker: 8702, control: 8703, push: 8704, discovery: 9980, gateway: 9981 },
};

/** What the settings file holds, which HOME_SETTINGS may name. */
function readFile(): Partial<Settings> {
  const named = process.env["HOME_SETTINGS"];
  const path = named ?? "settings.json";
  if (!named && !existsSync(path)) return {};
  const text = readFileSync(path, "utf8");
  try {
    return { ...JSON.parse(text) };
  } catch (error) {
    throw new Error(`${path} is no JSON: ${(error as Error).message}`);
  }
}

/** Reads the settings file over the defaults. */
export function readSettings(): Settings {
  const own = readFile();
  const settings = { ...DEFAULTS, ...own, demo: { ...DEFAULTS.demo, ...own.demo } };
  const { search: _, ...gatewayPorts } = gatewayAddresses(settings);
  for (const [name, port] of Object.entries({ port: settings.port, ...settings.demo, ...gatewayPorts })) {
    if (!Number.isInteger(port)) throw new Error(`settings: ${name} is to be a number, not ${JSON.stringify(port)}`);
  }
  return settings;
}

/** Takes an address apart. A wrong one is named at once: later it would only look like a cloud that is away. */
function partsOf(text: unknown, form: RegExp, example: string): string[] {
  const parts = form.exec(String(text));
  if (!parts) throw new Error(`settings: a server is to be given like ${example}, not ${JSON.stringify(text)}`);
  return parts;
}

function serverSet({ rest, broker, web }: ServerAddresses): ServerSet {
  const [, protocol, ip, givenPort] = partsOf(rest, /^(https?):\/\/([^/:]+)(?::(\d+))?\/?$/, "https://host:port");
  const [, kind, host, brokerPort] = partsOf(broker, /^(ssl|tcp):\/\/([^/:]+):(\d+)$/, "ssl://host:port");
  const [, site] = partsOf(web, /^(https?:\/\/.*?)\/?$/, "https://host");
  const port = givenPort ?? (protocol === "https" ? "443" : "80");
  return {
    protocol,
    ip,
    port,
    IP: `${protocol}://${ip}:${port}`,
    mqtt_host_port: [host, Number(brokerPort), kind === "ssl", kind],
    account_web_url: site,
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

/** Without a real cloud, the demo home's gateway. */
export function gatewayAddresses({
  servers,
  demo,
  gateways,
}: Pick<Settings, "servers" | "demo" | "gateways">): GatewayAddresses {
  const usual = servers?.product
    ? { search: "255.255.255.255", discovery: 9980, from: 59980, link: 9981 }
    : { search: "127.0.0.1", discovery: demo.discovery, from: 0, link: demo.gateway };
  return { ...usual, ...gateways };
}

/** What these addresses open to the page. */
export const homePorts = ({ discovery, from, link }: GatewayAddresses): HomePorts => ({
  tcp: [link],
  udp: [{ from, to: [discovery] }],
});
