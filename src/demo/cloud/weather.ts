import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { CITIES } from "./cities";
import { BAD_REQUEST } from "./resultCodes";

const cities = CITIES.map(([name, english, longitude, latitude, height = 0], index) => ({
  record: {
    id: index + 1,
    locationName: name,
    locationNameEng: english,
    locationLongitude: longitude,
    locationLatitude: latitude,
  },
  height,
}));

/** A weather text with its codes for day and night. */
type Sky = [text: string, day: number, night: number];

/** From clear to overcast. */
const DRY: Sky[] = [
  ["晴", 0, 1],
  ["晴间多云", 5, 6],
  ["多云", 4, 4],
  ["阴", 9, 9],
];
const RAIN: Sky[] = [
  ["小雨", 13, 13],
  ["阵雨", 10, 10],
  ["中雨", 14, 14],
  ["大雨", 15, 15],
];
const SNOW: Sky[] = [
  ["小雪", 22, 22],
  ["阵雪", 21, 21],
  ["中雪", 23, 23],
];

/** Returns a number from 0 to 1 that is always the same for the same string. */
function chance(text: string): number {
  let hash = 7;
  for (const character of text) hash = Math.imul(hash ^ character.charCodeAt(0), 0x01000193);
  return ((hash ^ (hash >>> 15)) >>> 0) / 2 ** 32;
}

/** Returns a value between -1 and 1 that repeats after `period` and is highest at `top`. */
const swing = (at: number, top: number, period: number): number => Math.cos(((at - top) / period) * 2 * Math.PI);

/** Simulated weather of a city. The sky stays the same for six hours. */
function weatherOf({ record, height }: (typeof cities)[number], date: string): Record<string, string> {
  const [year = 2027, month = 1, day = 1, hour = 12] = (date.match(/\d+/g) ?? []).map(Number);
  const seed = [record.locationNameEng, year, month, day, Math.floor(hour / 6)].join();
  const north = record.locationLatitude - 18;
  const summer = swing(month + day / 30, 7.8, 12);
  const mean = 26 - 0.75 * north - 3 * height + (5 + 0.5 * north) * summer;
  const degrees = Math.round(mean + 3 * swing(hour, 14, 24) + 5 * (chance(`${seed} warm`) - 0.5));

  const isWet = chance(`${seed} wet`) < 0.25 + 0.12 * summer;
  const skies = isWet ? (degrees > 0 ? RAIN : SNOW) : DRY;
  const [text, byDay, byNight] = skies[Math.floor(chance(seed) * skies.length)]!;
  const code = hour >= 6 && hour < 18 ? byDay : byNight;
  return { text, code: String(code), temperature: String(degrees) };
}

/** Returns the city nearest to a position. */
function locate({ headers }: CloudCall): unknown {
  const [longitude, latitude] = [Number(headers["longitude"]), Number(headers["latitude"])];
  if (Number.isNaN(longitude + latitude)) throw new RequestRejection(BAD_REQUEST);
  // A degree of longitude is shorter than a degree of latitude.
  const longitudeScale = Math.cos((latitude * Math.PI) / 180);
  const distanceTo = ({ locationLongitude, locationLatitude }: (typeof cities)[number]["record"]) =>
    Math.hypot((locationLongitude - longitude) * longitudeScale, locationLatitude - latitude);
  const { id, locationName, ...place } = cities
    .map(({ record }) => record)
    .reduce((a, b) => (distanceTo(b) < distanceTo(a) ? b : a));
  return { attribution2: locationName, ...place };
}

/** The name is URI-encoded twice. */
function nameIn(header = ""): string {
  try {
    return decodeURIComponent(decodeURIComponent(header));
  } catch {
    throw new RequestRejection(BAD_REQUEST);
  }
}

function forecast({ headers }: CloudCall): unknown {
  const name = nameIn(headers["locationname"]);
  const city = cities.find(({ record }) => [record.locationName, record.locationNameEng].includes(name));
  const now = city && weatherOf(city, headers["weatherdate"] ?? "");
  return { data: JSON.stringify({ results: [{ now }] }) };
}

export const weatherRequests: CloudRequest[] = [
  { name: "CITY_LOCATION", method: "GET", path: "/noauth/weather/cityLocation", handle: locate },
  {
    name: "CITY_LOCATION_NAME_LIST",
    method: "GET",
    path: "/noauth/weather/location",
    handle: () => cities.map(({ record }) => record),
  },
  { name: "CITY_WEATHER", method: "GET", path: "/noauth/weather", handle: forecast },
];
