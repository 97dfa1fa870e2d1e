import { type ReactNode, useState } from "react";
import { sameId } from "#app/base/sameId";
import { checkDeviceButtonInfo, type RemoteId, type RemoteKey } from "#app/communication/requests/SocketHttpAddRemote";
import { appText } from "#app/translation/appText";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";

const NONE: RemoteKey[] = [];

/** The keys that a remote has learned, as the cloud lists them; `isAwaited`: a remote without any isn't asked for them. */
export function useLearnedKeys(
  remote: RemoteId,
  isAwaited = true,
): {
  entries: RemoteKey[];
  /** The cloud has answered. */
  isListed: boolean;
  isLearned(code: number): boolean;
  /** Asks again, after one was taught; `title`: what the cover says meanwhile. */
  load(title?: string): void;
  cover: ReactNode;
} {
  const [listed, setEntries] = useState<RemoteKey[]>();
  const { ask, cover } = useRequest();
  const load = (title = appText("加载中")) =>
    ask<RemoteKey[]>({
      title,
      isRead: true,
      send: (ok, fail) => checkDeviceButtonInfo(remote, ok, fail),
      done: setEntries,
      failed: () => setEntries((before = NONE) => before),
    });
  useOnMount(() => void (isAwaited && load()));
  const entries = listed ?? NONE;
  const isLearned = (code: number) => entries.some(({ keyCode, state }) => sameId(keyCode, code) && sameId(state, 1));
  return { entries, isListed: listed !== undefined, isLearned, load, cover };
}
