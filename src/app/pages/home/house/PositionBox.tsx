import { cityName } from "#app/communication/requests/cityName";
import type { City } from "#app/communication/requests/WeatherRequests";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import type { usePhoneCity } from "./usePhoneCity";

interface PositionBoxProps extends ReturnType<typeof usePhoneCity> {
  pick(city: City): void;
}

/** Row with the city where the phone is, which can be selected like those in the list. */
export function PositionBox({ position, locate, pick }: PositionBoxProps) {
  const isSearching = position === "searching";
  const isFound = typeof position === "object";
  const text = isFound ? cityName(position) : appText(isSearching ? "定位中" : "定位失败");
  return (
    <div className="position">
      <button type="button" disabled={isSearching} onClick={() => (isFound ? pick(position) : locate())}>
        <Picture name="common_position" />
        <span className="one">{text || appText("未知地点")}</span>
      </button>
      <button type="button" className="again" disabled={isSearching} aria-label={appText("重新搜索")} onClick={locate}>
        {isSearching ? <i className="turn" /> : <Picture name="common_refresh" />}
      </button>
    </div>
  );
}
