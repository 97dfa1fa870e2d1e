import type { CSSProperties } from "react";
import { customTextFontSize } from "#app/look/GlobalStyles";
import type { Navigator } from "#app/navigation/stack";
import { openCityChoice } from "#app/pages/home/house/openCityChoice";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useHouseCity } from "./useHouseCity";
import { NO_TEMPERATURE, useWeather } from "./useWeather";
import "./weather.css";

const SIZES = Object.fromEntries(
  Object.entries({ "--degrees": 90, "--words": 30, "--sky": 100, "--line": 130 }).map(([name, size]) => [
    name,
    `${customTextFontSize(size)}px`,
  ]),
) as CSSProperties;

/** Whether a weather code has an icon: 0 to 38, and 99 for unknown weather. */
const hasIcon = (code: string): boolean => /^([12]?\d|3[0-8]|99)$/.test(code);

/** The weather in the house's city, above the home. A separate component, so that it re-renders alone. */
export function WeatherView({ navigator }: { navigator: Navigator }) {
  const { city, isBusy, saveCity } = useHouseCity();
  const { weather, isLoading } = useWeather(city);
  const { temperature, code, text } = weather;
  const isPending = isBusy || isLoading;
  const chooseCity = () => openCityChoice(navigator, { houseLocation: city, changePosition: saveCity });
  return (
    <div className="weather" style={SIZES}>
      <div>
        <div className="num">
          {temperature}
          {temperature !== NO_TEMPERATURE && <small>℃</small>}
        </div>
        <button type="button" className="hit" disabled={isPending} onClick={chooseCity}>
          <span className="one">{city || appText("未知地点")}</span>
          {isPending && <i className="turn" />}
        </button>
      </div>
      <hr />
      <div>
        {hasIcon(code) && <Picture name={`weather_${code}`} />}
        <p className="one">{appText(text)}</p>
      </div>
    </div>
  );
}
