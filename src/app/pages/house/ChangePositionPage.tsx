import { emit } from "../../base/events";
import type { City } from "../../communication/requests/WeatherRequests";
import { knownPlace } from "../../model/knownPlace";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { TitleView } from "../../widgets/frames/TitleView";
import { useLeaveGuard } from "../../widgets/hooks/useLeaveGuard";
import { CityListView } from "./CityListView";
import { cityName } from "./cityRows";
import type { CityChoice } from "./openCityChoice";

/** Asks for a city. */
export function ChangePositionPage({ navigator, houseLocation, ...caller }: PageProps & CityChoice) {
  const { changePosition, callBackPosition, restoreLocation, removeLoadingView } = caller;
  const guard = useLeaveGuard(() => {
    restoreLocation?.(houseLocation);
    navigator.pop();
  });
  const pick = (city: City) => {
    navigator.pop();
    if (!knownPlace(city.locationName)) {
      emit("startGetPosition", false);
      removeLoadingView?.();
    } else if (callBackPosition) callBackPosition(city);
    else changePosition?.(cityName(city));
  };
  return (
    <div className="settings">
      <TitleView title={appText("选择城市")} navigator={navigator} isShowMenu={false} {...guard} />
      <CityListView houseLocation={knownPlace(houseLocation)} pick={pick} />
    </div>
  );
}
