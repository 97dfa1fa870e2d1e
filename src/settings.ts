import { existsSync, readFileSync } from "node:fs";
import { dirname, join } from "node:path";
import type { HostOptions } from "./host/host";
import type { RouterOrders } from "./host/router";
import type { RouterLogin } from "./host/routerLink";

/** Who runs a cloud, as its users are told; what is left out isn't shown. */
interface Contacts {
  hotline?: string;
  address?: string;
  email?: string;
  /** Addresses that are shown as QR codes: the web site, and the WeChat account. */
  site?: string;
  wechat?: string;
}

/** One server set, as the page's own record of it. */
export interface ServerSet {
  protocol: string;
  ip: string;
  port: string;
  IP: string;
  mqtt_host_port: [host: string, port: number, tls: boolean, protocol: string];
  account_web_url: string;
  contacts?: Contacts;
}

export type ServerSets = Record<"product" | "development" | "test", ServerSet>;

interface ServerAddresses {
  /** Base address of the REST service. */
  rest: string;
  /** "ssl://host:port" or "tcp://host:port". */
  broker: string;
  /** Web site with the pages for registration and passwords. */
  web: string;
  contacts?: Contacts;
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
  /** A page that shows what stands in the home, and what lies there still in its box. */
  shelf: number;
  /** UDP: devices that wait to be told their network, and music hosts. */
  hotspots: number;
  music: number;
  /** TCP: where its music hosts are spoken to. */
  musicTalk: number;
  /** UDP: where its indoor unit is found, and where it takes commands. */
  intercom: number;
  intercomCommands: number;
  /** RTSP: what its cameras and door stations see. */
  streams: number;
  /** Its router, by SSH, and the page by which that is looked after. */
  routerSsh: number;
  routerAdmin: number;
}

export const ANY_PORTS: DemoPorts = {
  ...{ rest: 0, broker: 0, control: 0, push: 0, discovery: 0, gateway: 0 },
  ...{ shelf: 0, hotspots: 0, music: 0, musicTalk: 0 },
  ...{ intercom: 0, intercomCommands: 0, streams: 0 },
  ...{ routerSsh: 0, routerAdmin: 0 },
};

/** How devices of one sort are met on the home's network, by UDP. */
export interface NearbyAddress {
  /** Where a call goes: to everybody on the network, or to one address. */
  search: string;
  /** The port where they hear it, and the one that it comes from; 0 takes any free one. */
  to: number;
  from: number;
}

export interface NearbyAddresses {
  hotspots: NearbyAddress;
  /** Music hosts are found by UDP, and spoken to by TCP. */
  music: NearbyAddress & { talk: number };
  /** Indoor units are found at the one port, and take commands at the other. */
  intercom: NearbyAddress & { commands: number };
}

export type CameraVendor = "lechange" | "ezviz";

/** Where the makers of cameras take calls (https://host); without an address what goes by them isn't to be had. */
export interface CameraVendorServers {
  lechange?: string;
  ezviz?: string;
  /** EZVIZ's open interface; the app's other calls mean nothing there. */
  ezvizOpen?: string;
}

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
  /** Where phones in the home's network get the certificate to trust before they open the app. */
  certificatePort: number;
  demo: DemoPorts;
  /** Where they differ from the usual ones. */
  gateways?: Partial<GatewayAddresses>;
  nearby?: Partial<NearbyAddresses>;
  cameraMakers?: CameraVendorServers;
  /** Where cameras and door stations show their picture (RTSP), if not at the usual ports. */
  streamPorts?: number[];
  /** What a Bluetooth socket asks of who adds it; all have the same. */
  socketPassword?: string;
  /** The home's router on its own network, where it isn't the usual one, and who may set it up. */
  router?: Partial<RouterLogin>;
  /** The real cloud; without it the app opens on the demo home. */
  servers?: Partial<Record<keyof ServerSets, ServerAddresses>>;
}

const DEFAULTS: Settings = {
  port: 8700,
  certificatePort: 8705,
  demo: {
    ...{ rest: 8701, broker: 8702, control: 8703, push: 8704, discovery: 9980, gateway: 9981 },
    ...{ shelf: 8706, hotspots: 8055, music: 9982, musicTalk: 9985 },
    ...{ intercom: 9983, intercomCommands: 9984, streams: 8707 },
    ...{ routerSsh: 8708, routerAdmin: 8709 },
  },
};

/** HOME_SETTINGS may name another file. */
const settingsPath = () => process.env["HOME_SETTINGS"] ?? "settings.json";

/** What the host keeps for itself stands beside the settings. */
export const keysFolder = (): string => join(dirname(settingsPath()), "home-keys");

function readFile(): Partial<Settings> {
  const path = settingsPath();
  if (!process.env["HOME_SETTINGS"] && !existsSync(path)) return {};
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
  const { port, certificatePort, demo } = settings;
  const { search: _, ...gatewayPorts } = gatewayAddresses(settings);
  const ports = Object.entries<unknown>({ port, certificatePort, ...demo, ...gatewayPorts });
  if (settings.router?.port !== undefined) ports.push(["router.port", settings.router.port]);
  for (const streamPort of [settings.streamPorts ?? []].flat()) ports.push(["streamPorts", streamPort]);
  for (const [name, value] of ports) {
    if (!Number.isInteger(value)) throw new Error(`settings: ${name} is to be a number, not ${JSON.stringify(value)}`);
  }
  for (const name of ["address", "user", "password"] as const) {
    const { [name]: value = "" } = settings.router ?? {};
    // Not shown: it may be the password.
    if (typeof value !== "string") throw new Error(`settings: router.${name} is to be a text, in quotes`);
  }
  return settings;
}

/** Takes an address apart. A wrong one is named at once: later it would only look like a cloud that is away. */
function partsOf(text: unknown, form: RegExp, example: string): string[] {
  const parts = form.exec(String(text));
  if (!parts) throw new Error(`settings: a server is to be given like ${example}, not ${JSON.stringify(text)}`);
  return parts;
}

function serverSet({ rest, broker, web, contacts }: ServerAddresses): ServerSet {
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
    contacts,
  };
}

/** What says where the servers and gateways are, and what else the page has to know. */
type Places = Pick<
  Settings,
  "servers" | "demo" | "gateways" | "nearby" | "cameraMakers" | "streamPorts" | "socketPassword" | "router"
>;

/** The three server sets; what the settings leave open points at the demo home. */
export function serverSets({ servers = {}, demo }: Places): ServerSets {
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
function gatewayAddresses({ servers, demo, gateways }: Places): GatewayAddresses {
  const usual = servers?.product
    ? { search: "255.255.255.255", discovery: 9980, from: 59980, link: 9981 }
    : { search: "127.0.0.1", discovery: demo.discovery, from: 0, link: demo.gateway };
  return { ...usual, ...gateways };
}

const everybody = (to: number, from: number): NearbyAddress => ({ search: "255.255.255.255", to, from });
const here = (to: number): NearbyAddress => ({ search: "127.0.0.1", to, from: 0 });

/** Without a real cloud, what stands in the demo home. */
function nearbyAddresses({ servers, demo, nearby }: Places): NearbyAddresses {
  const usual = servers?.product
    ? {
        hotspots: everybody(8055, 1888),
        music: { ...everybody(9982, 0), talk: 9985 },
        intercom: { ...everybody(53880, 53880), commands: 53882 },
      }
    : {
        hotspots: here(demo.hotspots),
        music: { ...here(demo.music), talk: demo.musicTalk },
        intercom: { ...here(demo.intercom), commands: demo.intercomCommands },
      };
  return { ...usual, ...nearby };
}

function cameraMakers({ servers, demo, cameraMakers }: Places): CameraVendorServers {
  const makers = `http://127.0.0.1:${demo.rest}/makers`;
  const ezviz = `${makers}/ezviz`;
  const usual = servers?.product ? {} : { lechange: `${makers}/lechange`, ezviz, ezvizOpen: ezviz };
  return { ...usual, ...cameraMakers };
}

/** The one that these routers come with. */
export const ROUTER_PASSWORD = "tuplomar";

/** What the router's own program takes, as its options stand on its command line. */
const ROUTER_ORDERS: RouterOrders = {
  read: "rapid -g",
  save: {
    command: "rapid -s",
    options: [
      ...["adsl", "staticIP", "netMask", "gateway", "dns", "accountPPPoE", "pwPPPoE"],
      ...["wifiName", "encrypt", "wifiPW"],
    ],
  },
};

/** Without a real cloud, the demo home's router; and the page by which it is looked after. */
function homeRouter({ servers, demo, router }: Places): RouterLogin & { page: string } {
  const isReal = Boolean(servers?.product || router?.address);
  const { address, port } = isReal
    ? { address: "192.168.1.1", port: 22 }
    : { address: "127.0.0.1", port: demo.routerSsh };
  const login = { address, port, user: "root", password: ROUTER_PASSWORD, ...router };
  return { ...login, page: `http://${login.address}${isReal ? "" : `:${demo.routerAdmin}`}` };
}

const streamPorts = ({ servers, demo, streamPorts }: Places): number[] =>
  streamPorts ?? (servers?.product ? [554, 8554] : [demo.streams]);

/** What the page is told of the world, and what of it the host opens to the page. */
export function pageAccess(places: Places) {
  const servers = serverSets(places);
  const gateways = gatewayAddresses(places);
  const nearby = nearbyAddresses(places);
  const { socketPassword = "0" } = places;
  const { page: routerPage, ...router } = homeRouter(places);
  const { music, intercom } = nearby;
  // What cameras see in the demo home is on this machine.
  const filmed = places.servers?.product ? intercom.search : "127.0.0.1";
  // No push service but the demo home's reaches a browser.
  const push = places.servers?.product ? undefined : { host: "127.0.0.1", port: places.demo.push, tls: false };
  const makers = cameraMakers(places);
  const addresses = [...Object.values(servers).map(({ IP }) => IP), ...Object.values(makers)];
  const pipes = Object.values(servers).map(({ mqtt_host_port: [host, port, tls] }) => ({ host, port, tls }));
  return {
    settings: { servers, gateways, nearby, cameraMakers: makers, socketPassword, push, routerPage },
    pipes: push ? [...pipes, push] : pipes,
    // An empty address switches off what needs its server.
    servers: addresses.filter((address) => URL.canParse(address)).map((address) => new URL(address).origin),
    router: { ...router, orders: ROUTER_ORDERS },
    home: {
      tcp: [
        { to: gateways.link, at: gateways.search },
        { to: music.talk, at: music.search },
        ...[streamPorts(places)].flat().map((to) => ({ to, at: filmed })),
      ],
      udp: [
        { from: gateways.from, to: gateways.discovery, at: gateways.search },
        ...Object.values(nearby).map(({ from, to, search }) => ({ from, to, at: search })),
        { from: intercom.from, to: intercom.commands, at: intercom.search },
      ],
    },
  } satisfies Partial<HostOptions>;
}
