/** What is printed on a device. */
export interface Label {
  sn: string;
  deviceKey: string;
  /** One behind a gateway is added by its A/P code instead: "A", this, "P" and the password. */
  aid?: string;
  password?: string;
}

/** Devices that still lie in their boxes, for whoever wants to add one to a house. */
export const boxed = {
  gateway: { sn: "31731010101600000010", deviceKey: "60000001" },
  dimmer: { sn: "31711020001600000020", deviceKey: "60000002", aid: "600002", password: "1234" },
  twoChannelSwitch: { sn: "31712020201600000030", deviceKey: "60000003", aid: "600003", password: "5678" },
  wifiSocket: { sn: "32042010301600000040", deviceKey: "60000004" },
  smokeAlarm: { sn: "32021020004600000050", deviceKey: "60000005" },
} satisfies Record<string, Label>;
