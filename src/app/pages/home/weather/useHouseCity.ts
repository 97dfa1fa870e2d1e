import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { getPosition } from "#app/communication/requests/GetPosition";
import { updateHouse } from "#app/communication/requests/HouseHttp";
import { AppData } from "#app/model/AppData";
import { houseCity, knownCity } from "#app/model/houseCity";
import { bindToLogin, session } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useOnMount } from "#app/widgets/hooks/useOnMount";

/** Returns the city of the house and a function to save another one. Can also set the city by the phone's position. */
export function useHouseCity(): { city: string; isBusy: boolean; saveCity(location: string): void } {
  useModelEvents("houseInfoUpdate");
  useAppEvent("houseInfoUpdate", () => {
    session.savedPlace = undefined;
  });
  const [tasks, setTasks] = useState(0);
  const startTask = () => setTasks((count) => count + 1);
  const endTask = () => setTasks((count) => count - 1);

  const saveCity = (location: string) => {
    const { houseId, houseName: name, location: previousCity } = AppData;
    const done = () => {
      session.savedPlace = { location, before: previousCity };
      endTask();
    };
    startTask();
    updateHouse({ houseId, name, location }, done, endTask);
  };
  const locate = (isStillNeeded: () => boolean) => {
    startTask();
    getPosition(
      bindToLogin(({ attribution2 }) => {
        endTask();
        const city = knownCity(attribution2);
        if (city && isStillNeeded()) saveCity(city);
      }),
      bindToLogin((isDenied) => {
        endTask();
        if (isDenied && isStillNeeded()) toastShow(appText("请开启您的定位权限"));
      }),
    );
  };
  /** Locates the phone: after a load (`isFirst`) only if the house has no city, otherwise in any case. */
  const locateIfNeeded = (isFirst: unknown) => {
    const previousCity = isFirst ? "" : houseCity();
    // Until the user has granted the permission, someone may have selected a city.
    const isStillNeeded = () => houseCity() === previousCity;
    if (isStillNeeded()) locate(isStillNeeded);
  };
  useAppEvent("startGetPosition", locateIfNeeded);
  // The first load may have finished before this component was mounted.
  useOnMount(() => {
    if (session.loaded) locateIfNeeded(true);
  });

  return { city: houseCity(), isBusy: tasks > 0, saveCity };
}
