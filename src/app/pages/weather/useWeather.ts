import { useEffect, useState } from "react";
import { isRecord, parseRecord } from "../../base/parseJson";
import type { Fields } from "../../base/records";
import { getCityWeather } from "../../communication/requests/WeatherRequests";
import { session } from "../../model/session";
import { useModel } from "../../widgets/hooks/useModel";

export const NO_DEGREES = "--";
const UNKNOWN = { text: "未知天气", code: "99", temperature: NO_DEGREES };

/** The weather in a reply; nothing when it holds no result at all. */
function weatherIn(reply: Fields): typeof UNKNOWN | undefined {
  const results = parseRecord(reply["data"])?.["results"];
  if (!Array.isArray(results) || results.length === 0) return undefined;
  const now = results[0]?.now;
  return isRecord(now) ? { ...UNKNOWN, ...now } : UNKNOWN;
}

/** The weather in a city, asked for once the home is there and whenever the city is another one. */
export function useWeather(place: string): { weather: typeof UNKNOWN; isLoading: boolean } {
  const [weather, setWeather] = useState(UNKNOWN);
  const [isLoading, setLoading] = useState(false);
  useModel("startGetPosition");
  const wanted = session.loaded ? place : "";
  useEffect(() => {
    if (!wanted) return;
    let isWanted = true;
    const finish = (found?: typeof UNKNOWN) => {
      if (!isWanted) return;
      setLoading(false);
      if (found) setWeather(found);
    };
    setLoading(true);
    getCityWeather(
      wanted,
      (reply) => finish(weatherIn(reply)),
      () => finish(),
    );
    return () => {
      isWanted = false;
      setLoading(false);
    };
  }, [wanted]);
  return { weather, isLoading };
}
