import { isCloudLogin } from "#app/base/flags";
import { session } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { useModelEvents } from "./useModel";

/**
 * Whether the home is there as the cloud has it. The phone's copy and a gateway lack some of what actions are for: it
 * would be gone with a save.
 */
export function useIsCloudHomeLoaded(): boolean {
  useModelEvents("startGetAlarmList");
  return session.loaded && isCloudLogin();
}

/** What to say to who saves before. */
export const homeNotLoadedText = (): string => appText(session.failed ? "数据加载失败" : "数据加载中");
