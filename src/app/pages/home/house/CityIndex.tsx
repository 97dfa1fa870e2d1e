import { useCallback, useMemo, useRef } from "react";
import { cityName } from "#app/communication/requests/cityName";
import type { City } from "#app/communication/requests/WeatherRequests";
import { windowSize } from "#app/platform/phone";
import { appText } from "#app/translation/appText";
import { VirtualizedList, type VirtualizedListHandle } from "#app/widgets/lists/VirtualizedList";
import { type CityRow, cityRows } from "./cityRows";
import { LetterColumn } from "./LetterColumn";
import { PositionBox } from "./PositionBox";
import { usePhoneCity } from "./usePhoneCity";
import "./house.css";

const HEADING_HEIGHT = 30;
const POSITION_HEIGHT = 64;

const isHeading = ({ type }: CityRow): boolean => type === "letter";

interface CityIndexProps {
  cities: City[];
  houseLocation: string;
  pick(city: City): void;
}

/** The cities by letter, and above them the one where the phone is. */
export function CityIndex({ cities, houseLocation, pick }: CityIndexProps) {
  const { rows, letters } = useMemo(() => cityRows(cities), [cities]);
  const list = useRef<VirtualizedListHandle>(null);
  const phonePosition = usePhoneCity();
  const heightOf = useMemo(() => {
    // At least 44 px, so that a row is large enough to tap in a low window, too.
    const city = Math.max(44, Math.round(windowSize().height / 18));
    const heights = { here: HEADING_HEIGHT + POSITION_HEIGHT, letter: HEADING_HEIGHT, city };
    return ({ type }: CityRow) => heights[type];
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the other functions do the same in every render
  const row = useCallback(
    (item: CityRow) => {
      const style = { height: heightOf(item) };
      if (item.type === "letter") return <h3 style={style}>{item.letter}</h3>;
      if (item.type === "city")
        return (
          <button type="button" className="row" style={style} onClick={() => pick(item.city)}>
            <span className="one">{cityName(item.city)}</span>
          </button>
        );
      return (
        <div style={style}>
          <h3 className="one" style={{ height: HEADING_HEIGHT }}>
            {houseLocation ? appText("家庭所选位置：") + houseLocation : appText("当前位置：")}
          </h3>
          <PositionBox {...phonePosition} pick={pick} />
        </div>
      );
    },
    [phonePosition.position, houseLocation],
  );
  return (
    <div className="cities">
      <VirtualizedList ref={list} items={rows} heightOf={heightOf} row={row} isHeading={isHeading} />
      <LetterColumn
        label={appText("选择城市")}
        letters={letters.map(({ letter }) => letter)}
        choose={(index) => list.current?.scrollTo(letters[index]!.index)}
      />
    </div>
  );
}
