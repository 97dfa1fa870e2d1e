/** Maximum length of names in bytes. Most names of wall panels have their own rules (`nameRules`). */
export const nameLimits = {
  ...{ scene: 10, linkage: 16, zone: 8, home: 20 },
  /** `typedRoom` limits what the user can type. An existing room may keep a longer name, up to `room`. */
  ...{ room: 28, typedRoom: 16 },
  ...{ newDevice: 27, device: 28 },
  ...{ newEnergyClass: 8, energyClass: 10 },
  lcdKey: 6,
} as const;
