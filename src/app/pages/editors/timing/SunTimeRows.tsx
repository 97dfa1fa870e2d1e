import type { SunTrigger } from "#app/base/records";
import { cityName } from "#app/communication/requests/cityName";
import type { Navigator } from "#app/navigation/stack";
import { openCityChoice } from "#app/pages/home/house/openCityChoice";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { Toggle } from "#app/widgets/controls/Toggle";
import { SUN_TIMES, type SunTimes } from "./sunTimes";

interface SunRowsProps {
  navigator: Navigator;
  suns: SunTimes;
  change(suns: SunTimes): void;
}

/**
 * Rows for sunrise and sunset, each with a selection mark and a switch, and with the city that determines the times.
 */
export function SunTimeRows({ navigator, suns, change }: SunRowsProps) {
  const city = suns.location?.name || appText("选择城市");
  const isUnset = SUN_TIMES.every(({ time }) => suns[time] === undefined);
  const chooseCity = (time: SunTrigger["time"]) =>
    openCityChoice(navigator, {
      callBackPosition(selected) {
        const { locationLongitude: longitude = "", locationLatitude: latitude = "" } = selected;
        // A city without a selected time wouldn't be saved, so select this one.
        const selectedTime = isUnset && { [time]: "start" };
        change({ ...suns, ...selectedTime, location: { name: cityName(selected), longitude, latitude } });
      },
    });
  return (
    <div className="rows">
      {SUN_TIMES.map(({ time, title }) => {
        const status = suns[time];
        const name = appText(title);
        return (
          <div className="row sun" key={time}>
            <button
              type="button"
              className="pick"
              aria-pressed={status !== undefined}
              onClick={() => change({ ...suns, [time]: status ? undefined : "start" })}
            >
              <SelectionMark isSelected={status !== undefined} />
              <span className="one">{name}</span>
            </button>
            <button type="button" className="city" aria-label={`${name} ${city}`} onClick={() => chooseCity(time)}>
              <span className="val one">{city}</span>
              <Picture name="common_click_right" className="go" />
            </button>
            {/* A time that isn't selected never triggers, so its switch is off. Switching it on also selects it. */}
            <Toggle
              label={name}
              isOn={status === "start"}
              onFlip={() => change({ ...suns, [time]: status === "start" ? "stop" : "start" })}
            />
          </div>
        );
      })}
    </div>
  );
}
