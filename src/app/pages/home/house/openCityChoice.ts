import type { City } from "#app/communication/requests/WeatherRequests";
import { opener } from "#app/navigation/opener";

export interface CityChoiceInputs {
  houseLocation?: string;
  changePosition?(name: string): void;
  /** Called with the whole city, instead of `changePosition`. */
  callBackPosition?(city: City): void;
  /** Called if the user leaves without selecting a city. */
  restoreLocation?(houseLocation: string | undefined): void;
  /** Called if the city is unknown: the phone is located instead, and the result arrives with the house's notice. */
  removeLoadingView?(): void;
}

export const openCityChoice = opener("ChangePositionPage");
