import type { City } from "#app/communication/requests/WeatherRequests";
import type { Navigator } from "#app/navigation/stack";

export interface CityChoice {
  houseLocation?: string;
  changePosition?(name: string): void;
  /** Gets the whole city, and takes the place of `changePosition`. */
  callBackPosition?(city: City): void;
  /** The user left without a choice. */
  restoreLocation?(houseLocation: string | undefined): void;
  /** The phone is being located instead; the new place comes with the house's notice. */
  removeLoadingView?(): void;
}

export const openCityChoice = (navigator: Navigator, choice: CityChoice): void =>
  navigator.push({ name: "ChangePositionPage", component: "ChangePositionPage", params: choice });
