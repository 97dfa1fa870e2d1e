import { useEffect, useState } from "react";
import { recordsIn } from "../../base/parseJson";
import { type City, getCityList } from "../../communication/WeatherRequests";
import { appText } from "../../translation/appText";
import { RetryView } from "../../widgets/RetryView";
import { CityIndex } from "./CityIndex";

interface CityListViewProps {
  /** Empty when none is known. */
  houseLocation: string;
  pick(city: City): void;
}

/** Fetches the cities and shows them. */
export function CityListView(props: CityListViewProps) {
  const [cities, setCities] = useState<City[]>();
  const load = () => {
    setCities(undefined);
    getCityList(
      (reply) => setCities(recordsIn(reply)),
      () => setCities([]),
    );
  };
  useEffect(load, []);
  if (!cities)
    return (
      <div className="cities">
        <i className="spinner" role="status" aria-label={appText("加载中")} />
      </div>
    );
  if (cities.length === 0) return <RetryView text={appText("获取城市列表失败")} retry={load} />;
  return <CityIndex {...props} cities={cities} />;
}
