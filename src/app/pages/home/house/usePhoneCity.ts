import { useRef, useState } from "react";
import { getPosition } from "#app/communication/requests/GetPosition";
import type { City } from "#app/communication/requests/WeatherRequests";
import { useOnMount } from "#app/widgets/hooks/useOnMount";

/** Delay (ms), so that the list is visible before the browser asks for permission. */
const LOCATE_DELAY_MS = 1000;

type Position = "searching" | "failed" | City;

/** Returns the city where the phone is, and `locate` to search again. */
export function usePhoneCity(): { position: Position; locate(): void } {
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
    }, LOCATE_DELAY_MS);
  };
  useOnMount(() => {
    locate();
    return () => clearTimeout(timer.current);
  });
  return { position, locate };
}
