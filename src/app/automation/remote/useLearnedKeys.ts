import { type ReactNode, useState } from "react";
import { sameId } from "#app/base/sameId";
import {
  checkDeviceButtonInfo,
  type RemoteId,
  type StoredRemoteKey,
} from "#app/communication/requests/SocketHttpAddRemote";
import { appText } from "#app/translation/appText";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";

const NONE: StoredRemoteKey[] = [];

/** Loads the list of a remote's learned buttons from the cloud. Pass false as `loadsOnMount` if the remote has none. */
export function useLearnedKeys(
  remote: RemoteId,
  loadsOnMount = true,
): {
  entries: StoredRemoteKey[];
  /** Whether the first request has finished. After an error the list is empty. */
  isLoaded: boolean;
  isLearned(code: number): boolean;
  /** Loads the list again after a button was learned. `title` is the text of the loading overlay. */
  load(title?: string): void;
  loadingOverlay: ReactNode;
} {
  const [listed, setEntries] = useState<StoredRemoteKey[]>();
  const { sendRequest, loadingOverlay } = useRequest();
  const load = (title = appText("加载中")) =>
    sendRequest<StoredRemoteKey[]>({
      title,
      isRead: true,
      send: (ok, fail) => checkDeviceButtonInfo(remote, ok, fail),
      done: setEntries,
      failed: () => setEntries((previous = NONE) => previous),
    });
  useOnMount(() => void (loadsOnMount && load()));
  const entries = listed ?? NONE;
  const isLearned = (code: number) => entries.some(({ keyCode, state }) => sameId(keyCode, code) && sameId(state, 1));
  return { entries, isLoaded: listed !== undefined, isLearned, load, loadingOverlay };
}
