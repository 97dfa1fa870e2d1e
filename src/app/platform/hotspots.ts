/**
 * A page can't look for Wi-Fi networks nor join one. What a phone would do in a device's own network goes over the home's
 * instead, each message a JSON record in one datagram:
 *
 * - to all, `FindHotspots`; who waits to be set up answers with its `Hotspot`
 * - to that one, `JoinNetwork`; it answers `NetworkJoined`
 */
export interface FindHotspots {
  cmd: "findHotspots";
  /** One that is set up already and has just been reset. */
  deviceKey?: string;
}

/** The network that a device opens until it is told another. */
export interface Hotspot {
  cmd: "hotspot";
  ssid: string;
  sn: string;
  deviceKey: string;
}

export interface JoinNetwork {
  cmd: "joinNetwork";
  /** The hotspot of the one that is meant. */
  ssid: string;
  network: { ssid: string; password: string };
  /** How a device reaches its broker. Gateways know. */
  broker?: Record<string, unknown>;
}

export interface NetworkJoined {
  cmd: "networkJoined";
  ssid: string;
  joined: boolean;
}
