import { today } from "#app/base/formatDate";
import type { Id } from "#app/base/records";
import { CITY_LOCATION, CITY_LOCATION_NAME_LIST, CITY_WEATHER } from "../rest/AppUrl";
import { endpoint, standardHeaders } from "../rest/endpoint";
import { listWith, maybeId, maybeText, recordWith, unparsed } from "../rest/replyParsers";

/** A city in the cloud's list. */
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
/** A city with its name in `attribution2`. */
export type LocatedCity = ReturnType<typeof place>;

/** Returns the city at a position. */
export const getCityLocation = endpoint(
  "GET",
  CITY_LOCATION,
  standardHeaders,
  ({ longitude, latitude }: { longitude: number; latitude: number }) => ({ headers: { longitude, latitude } }),
  place,
);

/** Returns all cities in the cloud's list. */
export const getCityList = endpoint(
  "GET",
  CITY_LOCATION_NAME_LIST,
  standardHeaders,
  () => ({ list: true }),
  listWith(city),
);

/** Returns the phone's local time in the format of the weather service: no leading zeros in the time of day. */
function weatherDate(): string {
  const now = new Date();
  return `${today(now)} ${[now.getHours(), now.getMinutes(), now.getSeconds()].join(":")}`;
}

/** Encodes a name twice, without halves of characters, which `encodeURI` rejects: the cloud may truncate long names. */
const encodeName = (name: string) => encodeURI(encodeURI(name.replace(/\p{Surrogate}/gu, "")));

/** Loads the weather in a city. `data` contains it as JSON. */
export const getCityWeather = endpoint(
  "GET",
  CITY_WEATHER,
  standardHeaders,
  (name: string) => ({ headers: { locationName: encodeName(name), weatherDate: weatherDate() } }),
  recordWith({ data: unparsed }),
);
