/** How many bytes a name may have, by what it names; wall panels have rules of their own (`nameRules`). */
export const nameLimits = {
  ...{ scene: 10, linkage: 16, zone: 8, home: 20 },
  /** A longer name of a room that is there already can be kept. */
  ...{ room: 28, typedRoom: 16 },
  ...{ newDevice: 27, device: 28 },
  ...{ newEnergyClass: 8, energyClass: 10 },
  lcdKey: 6,
} as const;
