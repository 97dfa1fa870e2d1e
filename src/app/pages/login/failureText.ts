import { appText } from "../../translation/appText";

/** Texts for the markers of a failed request, for where no dialog answers them. */
const MARKERS: Record<string, string> = {
  versionERROR: "请下载最新APP",
  "2534": "账号已过期",
  "2535": "用户未激活",
};

export const failureText = (failure: string): string => (failure in MARKERS ? appText(MARKERS[failure]) : failure);
