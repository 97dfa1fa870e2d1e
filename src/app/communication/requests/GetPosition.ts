import { currentPosition } from "#app/platform/location";
import type { Ok } from "../rest/Fetch";
import { getCityLocation, type Place } from "./WeatherRequests";

/** The city where the phone is. `fail` learns whether the phone may not tell. */
export function getPosition(ok: Ok<Place>, fail: (refused: boolean) => void): void {
  currentPosition((position) => getCityLocation(position, ok, () => fail(false)), fail);
}
