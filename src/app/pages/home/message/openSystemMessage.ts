import type { Announcement } from "#app/communication/requests/DeviceRequests";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";

export interface SystemMessageInputs {
  /** The announcement, as it is in the cloud's list. */
  data: Announcement;
}

export const openSystemMessage = (navigator: Navigator, inputs: SystemMessageInputs): void =>
  navigator.push({ name: appText("系统消息详情"), component: "SystemMessageDetailPage", params: inputs });
