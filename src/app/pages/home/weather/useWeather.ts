import { useEffect, useState } from "react";
import { isRecord, parseRecord } from "#app/base/parseJson";
import { getCityWeather } from "#app/communication/requests/WeatherRequests";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import { session } from "#app/model/session";
import { isForeground } from "#app/platform/appState";
import { useModelEvents } from "#app/widgets/hooks/useModel";

export const NO_TEMPERATURE = "--";
const UNKNOWN = { text: "未知天气", code: "99", temperature: NO_TEMPERATURE };

/** Age (ms) at which the weather is requested again: a wall-mounted phone shows the home for days. */
const MAX_AGE_MS = 3_600_000;
/** Interval (ms) at which the age is checked. */
const AGE_CHECK_INTERVAL_MS = 60_000;

/** Returns the weather in a reply, `undefined` if the reply has no result. */
function parseWeather({ data }: ReplyOf<typeof getCityWeather>): typeof UNKNOWN | undefined {
  const results = parseRecord(data)?.["results"];
  if (!Array.isArray(results) || results.length === 0) return undefined;
  const now = results[0]?.now;
  return isRecord(now) ? { ...UNKNOWN, ...now } : UNKNOWN;
}

/** Returns the weather in a city. Requests it after the home has loaded, when the city changes, and every hour. */
export function useWeather(houseCity: string): { weather: typeof UNKNOWN; isLoading: boolean } {
  const [weather, setWeather] = useState(UNKNOWN);
  const [isLoading, setLoading] = useState(false);
  useModelEvents("startGetPosition");
  const city = session.loaded ? houseCity : "";
  useEffect(() => {
    if (!city) return;
    let isCurrent = true;
    let loadedAt = 0;
    const finish = (newWeather?: typeof UNKNOWN) => {
      if (!isCurrent) return;
      setLoading(false);
      if (!newWeather) return;
      loadedAt = Date.now();
      setWeather(newWeather);
    };
    const request = () =>
      getCityWeather(
        city,
        (reply) => finish(parseWeather(reply)),
        () => finish(),
      );
    setLoading(true);
    request();
    // The user isn't waiting for a refresh, so `isLoading` stays false.
    const timer = setInterval(
      () => isForeground() && Date.now() - loadedAt >= MAX_AGE_MS && request(),
      AGE_CHECK_INTERVAL_MS,
    );
    return () => {
      isCurrent = false;
      clearInterval(timer);
      setLoading(false);
    };
  }, [city]);
  return { weather, isLoading };
}
