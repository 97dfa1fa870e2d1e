import { emit } from "../../base/events";
import type { City } from "../../communication/requests/WeatherRequests";
import { knownPlace } from "../../model/knownPlace";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { TitleView } from "../../widgets/frames/TitleView";
import { useLeaveGuard } from "../../widgets/hooks/useLeaveGuard";
import { CityListView } from "./CityListView";
import { cityName } from "./cityRows";

interface ChangePositionPageProps extends PageProps {
  houseLocation?: string;
  changePosition?(name: string): void;
  /** Gets the whole city, and takes the place of `changePosition`. */
  callBackPosition?(city: City): void;
  /** The user left without a choice. */
  restoreLocation?(houseLocation: string | undefined): void;
  /** The phone is being located instead; the new place comes with the house's notice. */
  removeLoadingView?(): void;
}

/** Asks for a city. */
export function ChangePositionPage({ navigator, houseLocation, ...caller }: ChangePositionPageProps) {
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
