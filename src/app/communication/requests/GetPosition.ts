import { currentPosition } from "../../platform/location";
import type { Ok } from "../rest/Fetch";
import { getCityLocation } from "./WeatherRequests";

/** The city where the phone is. `fail` learns whether the phone may not tell. */
export function getPosition(ok: Ok, fail: (refused: boolean) => void): void {
  currentPosition((position) => getCityLocation(position, ok, () => fail(false)), fail);
}
