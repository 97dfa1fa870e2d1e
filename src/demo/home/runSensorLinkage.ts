import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { Device } from "../devices/Device";
import type { Home } from "./Home";
import { runKeyAction } from "./pressKey";

/** Lux that a sensor treats as full brightness. */
const FULL_BRIGHTNESS_LUX = 450;

/** Returns the brightness in percent; some sensors measure lux. */
const brightnessOf = ({ light, illumination }: Fields): number =>
  Number(light ?? (100 * illumination) / FULL_BRIGHTNESS_LUX);

/**
 * Runs the linkage that a body sensor stores itself, after the sensor has reported something. Its devices are switched on
 * when somebody is there in the dark, and off once nobody has been there for its delay. `before` is its previous state.
 */
export function runSensorLinkage(home: Home, { state, memory }: Device, before: Fields): void {
  // Some kinds store their settings in their function, others in their configuration.
  const settings = { ...state.function, ...state.configuration };
  if (settings["model"] !== "control" && settings["report"] !== "device") return;
  const switchLamps = (switch_ch1: boolean) => {
    const controls = recordsIn(settings["configlist"]).map(({ slave_deviceKey, slave_channel }) => {
      return { type: 0, deviceKey: slave_deviceKey, ch: slave_channel, switch_ch1 };
    });
    runKeyAction(home, { controls });
  };
  if (settings["people"]) {
    memory["absence"] = undefined;
    if (brightnessOf(settings) < settings["light_open_threshold"]) switchLamps(true);
  } else if (before["people"]) {
    const absence = {};
    memory["absence"] = absence;
    home.schedule(settings["delay_time"] * 1000, () => {
      if (memory["absence"] === absence) switchLamps(false);
    });
  }
}
