import { today } from "#app/base/formatDate";
import type { Id } from "#app/base/records";
import { CITY_LOCATION, CITY_LOCATION_NAME_LIST, CITY_WEATHER } from "../rest/AppUrl";
import { endpoint, standardHeaders } from "../rest/endpoint";
import { listWith, maybeId, maybeText, recordWith, unparsed } from "../rest/replyParsers";

/** A city as the cloud lists it. */
export interface City {
  id?: Id;
  locationName?: string;
  locationNameEng?: string;
  locationLongitude?: Id;
  locationLatitude?: Id;
}

const city = {
  id: maybeId,
  locationName: maybeText,
  locationNameEng: maybeText,
  locationLongitude: maybeId,
  locationLatitude: maybeId,
};
const place = recordWith({ ...city, attribution2: maybeText });
/** A city whose name is its `attribution2`. */
export type Place = ReturnType<typeof place>;

/** The city at a position. */
export const getCityLocation = endpoint(
  "GET",
  CITY_LOCATION,
  standardHeaders,
  ({ longitude, latitude }: { longitude: number; latitude: number }) => ({ headers: { longitude, latitude } }),
  place,
);

/** All cities that the cloud knows, as a list. */
export const getCityList = endpoint(
  "GET",
  CITY_LOCATION_NAME_LIST,
  standardHeaders,
  () => ({ list: true }),
  listWith(city),
);

/** The phone's own time, as the weather service reads it: the time of day without leading zeros. */
function weatherDate(): string {
  const now = new Date();
  return `${today(now)} ${[now.getHours(), now.getMinutes(), now.getSeconds()].join(":")}`;
}

/** The weather in a city: `data` holds it as JSON text. */
export const getCityWeather = endpoint(
  "GET",
  CITY_WEATHER,
  standardHeaders,
  (name: string) => ({ headers: { locationName: encodeURI(encodeURI(name)), weatherDate: weatherDate() } }),
  recordWith({ data: unparsed }),
);
