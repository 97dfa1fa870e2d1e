import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { getPosition } from "#app/communication/requests/GetPosition";
import { updateHouse } from "#app/communication/requests/HouseHttp";
import { AppData } from "#app/model/AppData";
import { housePlace, knownPlace } from "#app/model/knownPlace";
import { session } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useModel } from "#app/widgets/hooks/useModel";
import { useOpening } from "#app/widgets/hooks/useOpening";

/** The city of the house, how to save another one, and the search for it by the phone's position. */
export function useHousePlace(): { place: string; isBusy: boolean; savePlace(location: string): void } {
  useModel("houseInfoUpdate");
  useAppEvent("houseInfoUpdate", () => {
    session.savedPlace = undefined;
  });
  const [tasks, setTasks] = useState(0);
  const begin = () => setTasks((count) => count + 1);
  const end = () => setTasks((count) => count - 1);

  const savePlace = (location: string) => {
    const { houseId, houseName: name, location: before } = AppData;
    const done = () => {
      session.savedPlace = { location, before };
      end();
    };
    begin();
    updateHouse({ houseId, name, location }, done, end);
  };
  const locate = (isWanted: () => boolean) => {
    begin();
    getPosition(
      ({ attribution2 }) => {
        end();
        const found = knownPlace(attribution2);
        if (found && isWanted()) savePlace(found);
      },
      (refused) => {
        end();
        if (refused && isWanted()) toastShow(appText("请开启您的定位权限"));
      },
    );
  };
  /** False: whatever place is known. */
  const start = (isFirst: unknown) => {
    const login = session.number;
    const before = isFirst ? "" : housePlace();
    // The user may take long to allow it; by then somebody has chosen a city, or another account is here.
    const isWanted = () => session.number === login && housePlace() === before;
    if (isWanted()) locate(isWanted);
  };
  useAppEvent("startGetPosition", start);
  // The first load may be over before this stands.
  useOpening(() => {
    if (session.loaded) start(true);
  });

  return { place: housePlace(), isBusy: tasks > 0, savePlace };
}
