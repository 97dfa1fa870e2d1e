/**
 * Codes by which wall panels identify the kind of device in an action. While an action is edited, its `type` contains
 * the code. Panels can't store actions without one.
 */
export const controlTypes = {
  switch: 0,
  dimmer: 1,
  color: 2,
  curtain: 3,
  infrared: 4,
  bodyinfrared: 5,
  vrv: 6,
  networkingThermostat: 7,
  dooyaCurtain: 8,
  gradualDimming: 9,
  natherNewWindController: 10,
  soniccleanNewWindController: 12,
} as const;

export type ControlType = (typeof controlTypes)[keyof typeof controlTypes];
