import type { City } from "#app/communication/requests/WeatherRequests";
import { opener } from "#app/navigation/opener";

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

export const openCityChoice = opener("ChangePositionPage");
