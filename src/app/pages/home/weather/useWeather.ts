import { useEffect, useState } from "react";
import { isRecord, parseRecord } from "#app/base/parseJson";
import { getCityWeather } from "#app/communication/requests/WeatherRequests";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import { session } from "#app/model/session";
import { isForeground } from "#app/platform/appState";
import { useModelEvents } from "#app/widgets/hooks/useModel";

export const NO_DEGREES = "--";
const UNKNOWN = { text: "未知天气", code: "99", temperature: NO_DEGREES };

/** Age (ms) at which the weather is requested again: a wall-mounted phone shows the home for days. */
const FRESH = 3_600_000;
/** Interval (ms) at which the age is checked. */
const LOOK = 60_000;

/** Returns the weather in a reply, `undefined` if the reply has no result. */
function weatherIn({ data }: ReplyOf<typeof getCityWeather>): typeof UNKNOWN | undefined {
  const results = parseRecord(data)?.["results"];
  if (!Array.isArray(results) || results.length === 0) return undefined;
  const now = results[0]?.now;
  return isRecord(now) ? { ...UNKNOWN, ...now } : UNKNOWN;
}

/** Returns the weather in a city. Requests it after the home has loaded, when the city changes, and every hour. */
export function useWeather(place: string): { weather: typeof UNKNOWN; isLoading: boolean } {
  const [weather, setWeather] = useState(UNKNOWN);
  const [isLoading, setLoading] = useState(false);
  useModelEvents("startGetPosition");
  const wanted = session.loaded ? place : "";
  useEffect(() => {
    if (!wanted) return;
    let isWanted = true;
    let known = 0;
    const finish = (found?: typeof UNKNOWN) => {
      if (!isWanted) return;
      setLoading(false);
      if (!found) return;
      known = Date.now();
      setWeather(found);
    };
    const ask = () =>
      getCityWeather(
        wanted,
        (reply) => finish(weatherIn(reply)),
        () => finish(),
      );
    setLoading(true);
    ask();
    // The user isn't waiting for a refresh, so `isLoading` stays false.
    const timer = setInterval(() => isForeground() && Date.now() - known >= FRESH && ask(), LOOK);
    return () => {
      isWanted = false;
      clearInterval(timer);
      setLoading(false);
    };
  }, [wanted]);
  return { weather, isLoading };
}
