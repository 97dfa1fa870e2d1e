import { useRef, useState } from "react";
import { getPosition } from "#app/communication/requests/GetPosition";
import type { City } from "#app/communication/requests/WeatherRequests";
import { useOnMount } from "#app/widgets/hooks/useOnMount";

/** Time for the list to be seen before the browser may ask something. */
const WAIT = 1000;

type Position = "searching" | "failed" | City;

/** The city where the phone is. */
export function usePosition(): { position: Position; locate(): void } {
  const [position, setPosition] = useState<Position>("searching");
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const locate = () => {
    setPosition("searching");
    timer.current = setTimeout(() => {
      getPosition(
        ({ attribution2: locationName, locationNameEng, locationLongitude, locationLatitude }) =>
          setPosition({ locationName, locationNameEng, locationLongitude, locationLatitude }),
        () => setPosition("failed"),
      );
    }, WAIT);
  };
  useOnMount(() => {
    locate();
    return () => clearTimeout(timer.current);
  });
  return { position, locate };
}
