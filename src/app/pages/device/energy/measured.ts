/** Values that a meter measures in addition to the energy. */
export const METER_VALUES = [
  { key: "voltage", name: "电压", picture: "icon_voltage_on", unit: "V" },
  { key: "current", name: "电流", picture: "icon_current_on", unit: "A" },
  { key: "power", name: "功率", picture: "icon_power_on", unit: "kW" },
] as const;
