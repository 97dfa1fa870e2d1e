import { isEng } from "#app/translation/appText";
import type { City } from "./WeatherRequests";

/** The name as the user reads it, which is also the one that is saved. */
export const cityName = ({ locationName = "", locationNameEng }: City): string =>
  (isEng() && locationNameEng) || locationName;
