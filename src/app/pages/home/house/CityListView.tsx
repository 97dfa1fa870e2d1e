import { useEffect, useState } from "react";
import { type City, getCityList } from "#app/communication/requests/WeatherRequests";
import { appText } from "#app/translation/appText";
import { RefreshView } from "#app/widgets/frames/RefreshView";
import { PullToRefresh } from "#app/widgets/lists/PullToRefresh";
import { CityIndex } from "./CityIndex";
import "./house.css";

interface CityListViewProps {
  /** Empty if unknown. */
  houseLocation: string;
  pick(city: City): void;
}

/** Loads the cities and shows them. */
export function CityListView(props: CityListViewProps) {
  const [cities, setCities] = useState<City[]>();
  const [isLoading, setLoading] = useState(true);
  const load = () => {
    setLoading(true);
    const show = (found: City[]) => {
      setLoading(false);
      setCities(found);
    };
    getCityList(show, () => show([]));
  };
  useEffect(load, []);
  if (cities?.length) return <CityIndex {...props} cities={cities} />;
  return (
    <div className="cities">
      {cities ? (
        <PullToRefresh isRefreshing={isLoading} refresh={load}>
          <RefreshView text={appText("获取城市列表失败")} refresh={load} />
        </PullToRefresh>
      ) : (
        <div className="none" role="status" aria-label={appText("加载中")}>
          <i className="turn" />
        </div>
      )}
    </div>
  );
}
