import { existsSync, readFileSync } from "node:fs";
import { dirname, join } from "node:path";
import type { HostOptions } from "./host/host";
import type { RouterCommands } from "./host/router";
import type { RouterLogin } from "./host/routerCommandRunner";

/** Contact details of a cloud's operator. The app hides those that are missing. */
interface Contacts {
  hotline?: string;
  address?: string;
  email?: string;
  /** Web addresses shown as QR codes: the website, and the WeChat account. */
  site?: string;
  wechat?: string;
}

/** Server addresses in the format that the page uses. */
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
  /** Base URL of the REST service. */
  rest: string;
  /** "ssl://host:port" or "tcp://host:port". */
  broker: string;
  /** Website with the pages for registration and passwords. */
  web: string;
  contacts?: Contacts;
}

/** Ports on which the demo home listens; 0 selects any free port. */
export interface DemoPorts {
  rest: number;
  broker: number;
  /** The control endpoint, by which tests trigger events. */
  control: number;
  /** The push service. */
  push: number;
  /** The gateway in the home network: `discovery` is a UDP port, `gateway` the TCP port for commands. */
  discovery: number;
  gateway: number;
  /** A web page with new devices to add, the appliances, and the music. */
  shelf: number;
  /** UDP: discovery of new devices that need the Wi-Fi login, and of music hosts. */
  hotspots: number;
  music: number;
  /** TCP: commands to the music hosts. */
  musicTalk: number;
  /** UDP: discovery of the indoor station, and commands to it. */
  intercom: number;
  intercomCommands: number;
  /** RTSP: video streams of the cameras and door stations. */
  streams: number;
  /** The router: its SSH port, and the port of its administration page. */
  routerSsh: number;
  routerAdmin: number;
}

export const ANY_PORTS: DemoPorts = {
  ...{ rest: 0, broker: 0, control: 0, push: 0, discovery: 0, gateway: 0 },
  ...{ shelf: 0, hotspots: 0, music: 0, musicTalk: 0 },
  ...{ intercom: 0, intercomCommands: 0, streams: 0 },
  ...{ routerSsh: 0, routerAdmin: 0 },
};

/** How one type of device is discovered in the home network, by UDP. */
export interface NearbyAddress {
  /** Destination of the discovery request: the broadcast address, or a single address. */
  search: string;
  /** The devices' port, and the local port to send from; 0 selects any free port. */
  to: number;
  from: number;
}

export interface NearbyAddresses {
  hotspots: NearbyAddress;
  /** `talk` is the TCP port for commands. */
  music: NearbyAddress & { talk: number };
  /** `commands` is the UDP port for commands to indoor stations. */
  intercom: NearbyAddress & { commands: number };
}

export type CameraVendor = "lechange" | "ezviz";

/** API servers of the camera vendors (https://host). Features whose server has no address are unavailable. */
export interface CameraVendorServers {
  lechange?: string;
  ezviz?: string;
  /** EZVIZ's open API, which doesn't support the app's other requests. */
  ezvizOpen?: string;
}

/** How gateways in the home network are discovered and reached. */
export interface GatewayAddresses {
  /** Destination of the discovery request: the broadcast address, or a single address. */
  search: string;
  /** The gateways' UDP port for discovery requests. */
  discovery: number;
  /** The local UDP port to send them from; 0 selects any free port. */
  from: number;
  /** The gateways' TCP port for commands. */
  link: number;
}

export interface Settings {
  /** Port of the app. */
  port: number;
  /** Port where phones in the home network download the certificate that they must trust to open the app. */
  certificatePort: number;
  demo: DemoPorts;
  /** Overrides the default addresses. */
  gateways?: Partial<GatewayAddresses>;
  nearby?: Partial<NearbyAddresses>;
  cameraMakers?: CameraVendorServers;
  /** RTSP ports of cameras and door stations; overrides the default ports. */
  streamPorts?: number[];
  /** Password to add a Bluetooth socket, the same for all of them. */
  socketPassword?: string;
  /** Address and login of the home's router; overrides the defaults. */
  router?: Partial<RouterLogin>;
  /** The real cloud. If omitted, the app uses the demo home. */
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

/** The environment variable HOME_SETTINGS can specify another file. */
const settingsPath = () => process.env["HOME_SETTINGS"] ?? "settings.json";

/** Returns the folder for the host's own files, next to the settings file. */
export const keysFolder = (): string => join(dirname(settingsPath()), "home-keys");

function readFile(): Partial<Settings> {
  const path = settingsPath();
  if (!process.env["HOME_SETTINGS"] && !existsSync(path)) return {};
  const text = readFileSync(path, "utf8");
  try {
    return { ...JSON.parse(text) };
  } catch (error) {
    throw new Error(`${path} isn't valid JSON: ${(error as Error).message}`);
  }
}

/** Returns the settings file merged with the defaults. Throws if a value is invalid. */
export function readSettings(): Settings {
  const overrides = readFile();
  const settings = { ...DEFAULTS, ...overrides, demo: { ...DEFAULTS.demo, ...overrides.demo } };
  const { port, certificatePort, demo } = settings;
  const { search: _, ...gatewayPorts } = gatewayAddresses(settings);
  const ports = Object.entries<unknown>({ port, certificatePort, ...demo, ...gatewayPorts });
  if (settings.router?.port !== undefined) ports.push(["router.port", settings.router.port]);
  for (const streamPort of [settings.streamPorts ?? []].flat()) ports.push(["streamPorts", streamPort]);
  for (const [name, value] of ports) {
    if (!Number.isInteger(value)) throw new Error(`settings: ${name} must be a number, not ${JSON.stringify(value)}`);
  }
  for (const name of ["address", "user", "password"] as const) {
    const { [name]: value = "" } = settings.router ?? {};
    // The value isn't shown, because it may be the password.
    if (typeof value !== "string") throw new Error(`settings: router.${name} must be a string`);
  }
  return settings;
}

/** Splits a server address. An invalid one must fail here: later the cloud would only seem to be offline. */
function parseAddress(text: unknown, pattern: RegExp, example: string): string[] {
  const parts = pattern.exec(String(text));
  if (!parts) throw new Error(`settings: a server address must look like ${example}, not ${JSON.stringify(text)}`);
  return parts;
}

function serverSet({ rest, broker, web, contacts }: ServerAddresses): ServerSet {
  const [, protocol, ip, explicitPort] = parseAddress(
    rest,
    /^(https?):\/\/([^/:]+)(?::(\d+))?\/?$/,
    "https://host:port",
  );
  const [, kind, host, brokerPort] = parseAddress(broker, /^(ssl|tcp):\/\/([^/:]+):(\d+)$/, "ssl://host:port");
  const [, site] = parseAddress(web, /^(https?:\/\/.*?)\/?$/, "https://host");
  const port = explicitPort ?? (protocol === "https" ? "443" : "80");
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

/** Settings from which the page's settings and the addresses open to it are derived. */
type AddressSettings = Pick<
  Settings,
  "servers" | "demo" | "gateways" | "nearby" | "cameraMakers" | "streamPorts" | "socketPassword" | "router"
>;

/** Returns the three server sets. `product` defaults to the demo home, the other two to `product`. */
export function serverSets({ servers = {}, demo }: AddressSettings): ServerSets {
  const demoServers = serverSet({
    rest: `http://127.0.0.1:${demo.rest}`,
    broker: `tcp://127.0.0.1:${demo.broker}`,
    web: `http://127.0.0.1:${demo.rest}`,
  });
  const product = servers.product ? serverSet(servers.product) : demoServers;
  return {
    product,
    development: servers.development ? serverSet(servers.development) : product,
    test: servers.test ? serverSet(servers.test) : product,
  };
}

/** Defaults to the demo home's gateway if no real cloud is configured. */
function gatewayAddresses({ servers, demo, gateways }: AddressSettings): GatewayAddresses {
  const defaults = servers?.product
    ? { search: "255.255.255.255", discovery: 9980, from: 59980, link: 9981 }
    : { search: "127.0.0.1", discovery: demo.discovery, from: 0, link: demo.gateway };
  return { ...defaults, ...gateways };
}

const broadcastAddress = (to: number, from: number): NearbyAddress => ({ search: "255.255.255.255", to, from });
const localAddress = (to: number): NearbyAddress => ({ search: "127.0.0.1", to, from: 0 });

/** Defaults to the demo home's devices if no real cloud is configured. */
function nearbyAddresses({ servers, demo, nearby }: AddressSettings): NearbyAddresses {
  const defaults = servers?.product
    ? {
        hotspots: broadcastAddress(8055, 1888),
        music: { ...broadcastAddress(9982, 0), talk: 9985 },
        intercom: { ...broadcastAddress(53880, 53880), commands: 53882 },
      }
    : {
        hotspots: localAddress(demo.hotspots),
        music: { ...localAddress(demo.music), talk: demo.musicTalk },
        intercom: { ...localAddress(demo.intercom), commands: demo.intercomCommands },
      };
  return { ...defaults, ...nearby };
}

function cameraVendorServers({ servers, demo, cameraMakers }: AddressSettings): CameraVendorServers {
  const vendors = `http://127.0.0.1:${demo.rest}/makers`;
  const ezviz = `${vendors}/ezviz`;
  const defaults = servers?.product ? {} : { lechange: `${vendors}/lechange`, ezviz, ezvizOpen: ezviz };
  return { ...defaults, ...cameraMakers };
}

/** Factory password of the supported routers. */
export const ROUTER_PASSWORD = "tuplomar";

/** Commands of the router's setup program, with the options in the order of its command line. */
const ROUTER_COMMANDS: RouterCommands = {
  read: "rapid -g",
  save: {
    command: "rapid -s",
    options: [
      ...["adsl", "staticIP", "netMask", "gateway", "dns", "accountPPPoE", "pwPPPoE"],
      ...["wifiName", "encrypt", "wifiPW"],
    ],
  },
};

/** Returns the router's login and administration page. Defaults to the demo home's router if there is no real cloud. */
function homeRouter({ servers, demo, router }: AddressSettings): RouterLogin & { page: string } {
  const isReal = Boolean(servers?.product || router?.address);
  const { address, port } = isReal
    ? { address: "192.168.1.1", port: 22 }
    : { address: "127.0.0.1", port: demo.routerSsh };
  const login = { address, port, user: "root", password: ROUTER_PASSWORD, ...router };
  return { ...login, page: `http://${login.address}${isReal ? "" : `:${demo.routerAdmin}`}` };
}

const streamPorts = ({ servers, demo, streamPorts }: AddressSettings): number[] =>
  streamPorts ?? (servers?.product ? [554, 8554] : [demo.streams]);

/** Returns the settings for the page, and the addresses and ports that the host opens to it. */
export function pageAccess(settings: AddressSettings) {
  const servers = serverSets(settings);
  const gateways = gatewayAddresses(settings);
  const nearby = nearbyAddresses(settings);
  const { socketPassword = "0" } = settings;
  const { page: routerPage, ...router } = homeRouter(settings);
  const { music, intercom } = nearby;
  // The demo home's video streams are on this machine.
  const cameraAddress = settings.servers?.product ? intercom.search : "127.0.0.1";
  // Only the demo home's push service can reach a browser.
  const push = settings.servers?.product ? undefined : { host: "127.0.0.1", port: settings.demo.push, tls: false };
  const vendorServers = cameraVendorServers(settings);
  const addresses = [...Object.values(servers).map(({ IP }) => IP), ...Object.values(vendorServers)];
  const pipes = Object.values(servers).map(({ mqtt_host_port: [host, port, tls] }) => ({ host, port, tls }));
  return {
    settings: { servers, gateways, nearby, cameraMakers: vendorServers, socketPassword, push, routerPage },
    pipes: push ? [...pipes, push] : pipes,
    // An address may be empty, which disables the features that need its server.
    servers: addresses.filter((address) => URL.canParse(address)).map((address) => new URL(address).origin),
    router: { ...router, commands: ROUTER_COMMANDS },
    home: {
      tcp: [
        { to: gateways.link, at: gateways.search },
        { to: music.talk, at: music.search },
        ...[streamPorts(settings)].flat().map((to) => ({ to, at: cameraAddress })),
      ],
      udp: [
        { from: gateways.from, to: gateways.discovery, at: gateways.search },
        ...Object.values(nearby).map(({ from, to, search }) => ({ from, to, at: search })),
        { from: intercom.from, to: intercom.commands, at: intercom.search },
      ],
    },
  } satisfies Partial<HostOptions>;
}
