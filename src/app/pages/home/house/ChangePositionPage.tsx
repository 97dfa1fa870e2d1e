import { emit } from "#app/base/events";
import { cityName } from "#app/communication/requests/cityName";
import type { City } from "#app/communication/requests/WeatherRequests";
import { knownCity } from "#app/model/houseCity";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import { CityListView } from "./CityListView";
import type { CityChoiceInputs } from "./openCityChoice";

/** Page to select a city. */
export function ChangePositionPage({ navigator, houseLocation, ...caller }: PageProps & CityChoiceInputs) {
  const { changePosition, callBackPosition, restoreLocation, removeLoadingView } = caller;
  const guard = useLeaveGuard(() => {
    restoreLocation?.(houseLocation);
    navigator.pop();
  });
  const pick = (city: City) => {
    navigator.pop();
    const isKnown = knownCity(city.locationName) !== "";
    if (callBackPosition) {
      if (isKnown) callBackPosition(city);
    } else if (isKnown) changePosition?.(cityName(city));
    else {
      emit("startGetPosition", false);
      removeLoadingView?.();
    }
  };
  return (
    <div className="settings">
      <TitleView title={appText("选择城市")} navigator={navigator} isShowMenu={false} {...guard} />
      <CityListView houseLocation={knownCity(houseLocation)} pick={pick} />
    </div>
  );
}
