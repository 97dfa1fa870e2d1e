import { currentPosition } from "#app/platform/location";
import type { Ok } from "../rest/Fetch";
import { getCityLocation, type LocatedCity } from "./WeatherRequests";

/** Returns the city of the phone's position. `fail` receives whether the user denied access to the position. */
export function getPosition(ok: Ok<LocatedCity>, fail: (refused: boolean) => void): void {
  currentPosition((position) => getCityLocation(position, ok, () => fail(false)), fail);
}
