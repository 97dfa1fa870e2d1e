import { isCloudLogin } from "#app/base/flags";
import { session } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { useModelEvents } from "./useModel";

/**
 * Whether the home data was loaded from the cloud. The cache and a gateway lack some of the records that actions refer
 * to: saving would remove these actions.
 */
export function useIsCloudHomeLoaded(): boolean {
  useModelEvents("startGetAlarmList");
  return session.loaded && isCloudLogin();
}

/** Returns the error for a save before that. */
export const homeNotLoadedText = (): string => appText(session.failed ? "数据加载失败" : "数据加载中");
