import type { AttachInfo } from "#app/base/attachInfo";
import { onOffAction, onOffText } from "../actions";
import { type DeviceKindDescription, describe } from "../describe";
import { controlTypes } from "../panels/controlTypes";

const readings = { switch_ch1: false, electricity: 0, voltage: 0, current: 0, power: 0, over_protected: true };
type Readings = Partial<typeof readings>;

const energyText = ({ electricity }: Readings): string => `${electricity || 0}kW·h`;

/** A meter. It has one icon for all states, and a tap opens its control view instead of switching. */
const meter = (picture: string, own?: DeviceKindDescription<Readings>): AttachInfo<Readings> =>
  describe({
    picture,
    group: "energy",
    functions: readings,
    configuration: { over_voltage: 264, under_voltage: 176, over_current: 32, over_power: 7.04 },
    switchStateString: energyText,
    ...own,
  });

export const powerMonitorObj = meter("d_on_electric_monitor", {
  component: "ElectricMonitor",
  isShowHomePage: true,
  isSupportReplace: true,
  isCountDevice: true,
  isSupportSingleLamp: true,
  onOffState: (state) => state.switch_ch1,
  switchStateString: (state) => `${onOffText(state.switch_ch1)}|${energyText(state)}`,
  scene: onOffAction(controlTypes.switch, "switch_ch1", 1),
});

/** Whether it is on is in its last reading, not in its state. */
export const guidewayAmmeterObj = meter("d_on_guideway_ammeter", {
  component: "GuidewayAmmeter",
  isShowHomePage: true,
});

export const elecmeterObj = meter("d_elecMeter");
export const collectorMeterObj = meter("collectorMeter", { component: "GuidewayAmmeter", isShowHomePage: true });
export const meterCollector = meter("collector", { functions: {}, configuration: {} });

export const energyKinds = {
  powerMonitor: powerMonitorObj,
  guidewayAmmeter: guidewayAmmeterObj,
  elecMeter: elecmeterObj,
  collectorMeter: collectorMeterObj,
  meterCollector: meterCollector,
};
