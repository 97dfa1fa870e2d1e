import { useEffect, useState } from "react";
import { isRecord, parseRecord } from "#app/base/parseJson";
import { getCityWeather } from "#app/communication/requests/WeatherRequests";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import { session } from "#app/model/session";
import { isForeground } from "#app/platform/appState";
import { useModelEvents } from "#app/widgets/hooks/useModel";

export const NO_DEGREES = "--";
const UNKNOWN = { text: "未知天气", code: "99", temperature: NO_DEGREES };

/** Weather that is older (ms) is asked for anew: a phone on the wall shows the home for days. */
const FRESH = 3_600_000;
/** How often its age is looked at (ms). */
const LOOK = 60_000;

/** The weather in a reply; nothing when it holds no result at all. */
function weatherIn({ data }: ReplyOf<typeof getCityWeather>): typeof UNKNOWN | undefined {
  const results = parseRecord(data)?.["results"];
  if (!Array.isArray(results) || results.length === 0) return undefined;
  const now = results[0]?.now;
  return isRecord(now) ? { ...UNKNOWN, ...now } : UNKNOWN;
}

/** The weather in a city, asked for once the home is there, whenever the city is another one, and each hour. */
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
    // Nobody waits for what is only asked for again.
    const timer = setInterval(() => isForeground() && Date.now() - known >= FRESH && ask(), LOOK);
    return () => {
      isWanted = false;
      clearInterval(timer);
      setLoading(false);
    };
  }, [wanted]);
  return { weather, isLoading };
}
