import { isEng } from "#app/translation/appText";
import type { City } from "./WeatherRequests";

/** Returns the city's name in the language of the app. The same name is saved. */
export const cityName = ({ locationName = "", locationNameEng }: City): string =>
  (isEng() && locationNameEng) || locationName;
