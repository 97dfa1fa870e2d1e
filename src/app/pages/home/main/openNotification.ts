import { emit } from "#app/base/events";
import { parseRecord } from "#app/base/parseJson";
import { AppData } from "#app/model/AppData";
import type { Navigator } from "#app/navigation/stack";
import { openAlarmedCamera } from "#app/pages/cameras/page/openCamera";
import { openMessageCenter } from "#app/pages/home/message/openMessageCenter";

/** Live pages of cameras, by the type of their alarm notification. */
const LIVE_PAGES: Record<string, string> = { 4: "LechangeLivePage", 5: "EzvizLivePage" };

function openMessages(navigator: Navigator): void {
  const name = "MessageCenter";
  const routes = navigator.getCurrentRoutes();
  if (routes.at(-1)?.name === name) return;
  emit("onPressNotification");
  // A list for a single device may not contain the alarm of the notification.
  const open = routes.find(({ component, params }) => component === name && !params?.["deviceKey"]);
  if (open && open === routes.at(-1)) return;
  // If the list is open below another page, such as a camera, the user wouldn't see it.
  if (open) navigator.remove(open);
  openMessageCenter(navigator, name);
}

/** Opens the page for a tapped notification, unless it is on top already, and shows it above a door call. */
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
