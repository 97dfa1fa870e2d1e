import { useRef, useState } from "react";
import { emit } from "#app/base/events";
import { isCloudLogin } from "#app/base/flags";
import { parseRecord } from "#app/base/parseJson";
import { getAlarmList } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { Storage } from "#app/model/Storage";
import { bindToLogin, session } from "#app/model/session";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useOnMount } from "#app/widgets/hooks/useOnMount";

/** Whether the first of two local times, such as "2024-05-01 08:00:00", is the later one. */
function compareDate(a: string, b: string): boolean {
  const time = (text: string) => new Date(text.slice(0, 19).replaceAll("-", "/")).getTime();
  return time(a) > time(b);
}

/** Requests the newest alarm and checks whether the message center has shown it. */
function checkNewest(answer: (isNew: boolean) => void): void {
  getAlarmList(
    1,
    1,
    "",
    ({ alarmInfoList }) => {
      const newest = alarmInfoList[0]?.time;
      if (!newest) return answer(false);
      const compare = bindToLogin((text?: string) => {
        const seen = parseRecord(text)?.[String(AppData.houseId)];
        answer(!seen || compareDate(String(newest), String(seen)));
      });
      Storage.get("MessageCenterLastOne", compare);
    },
    () => {},
  );
}

/** Whether the message button indicates new alarms. */
export function useHasNewMessage(): boolean {
  const [isNew, setNew] = useState(false);
  const arrived = useRef(0);
  const check = () => {
    if (!isCloudLogin()) return;
    const before = arrived.current;
    // An alarm that arrived while the request was pending may be missing from the reply.
    checkNewest((isNew) => before === arrived.current && setNew(isNew));
  };
  useAppEvent("startGetAlarmList", check);
  useAppEvent("clearMessage", check);
  // The home may have been loaded before the tab opened.
  useOnMount(() => {
    if (session.loaded) check();
  });
  // A phone that was asleep or offline has missed the alarms of that time.
  useAppEvent("mqttConnectionChanged", (connected) => {
    if (connected && session.loaded) checkNewest((isNew) => isNew && emit("receiveMessage"));
  });
  useAppEvent("receiveMessage", () => {
    arrived.current++;
    setNew(true);
  });
  useAppEvent("browseMessage", () => setNew(false));
  return isNew;
}
