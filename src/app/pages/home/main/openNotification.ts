import { emit } from "#app/base/events";
import { parseRecord } from "#app/base/parseJson";
import { AppData } from "#app/model/AppData";
import type { Navigator } from "#app/navigation/stack";
import { openAlarmedCamera } from "#app/pages/cameras/page/openCamera";
import { openMessageCenter } from "#app/pages/home/message/openMessageCenter";

/** The live pages of the cameras whose alarms are pushed, by the notification's type. */
const LIVE_PAGES: Record<string, string> = { 4: "LechangeLivePage", 5: "EzvizLivePage" };

function openMessages(navigator: Navigator): void {
  const name = "MessageCenter";
  const routes = navigator.getCurrentRoutes();
  if (routes.at(-1)?.name === name) return;
  emit("onPressNotification");
  // The list of one device may lack what the user was notified of.
  const open = routes.find(({ component, params }) => component === name && !params?.["deviceKey"]);
  if (open && open === routes.at(-1)) return;
  // Below another page, such as a camera, the user wouldn't see it.
  if (open) navigator.remove(open);
  openMessageCenter(navigator, name);
}

/** Opens what a tapped notification points to, unless it is on top already. A call at the door makes way for it. */
export function openNotification(navigator: Navigator, text: string): void {
  const { type, deviceKey } = parseRecord(text) ?? {};
  const livePage = LIVE_PAGES[String(type)];
  if (livePage) {
    const cameraData = AppData.deviceMap.get(String(deviceKey));
    if (!cameraData) return;
    openAlarmedCamera(navigator, livePage, cameraData);
  } else openMessages(navigator);
  navigator.surface();
}
