import { useContext, useReducer, useRef, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { Fail } from "#app/communication/rest/Fetch";
import { failureText } from "#app/communication/rest/failureText";
import { loadVdevices, localVdevices } from "#app/communication/sync/cloudVdevices";
import { isHomeFresh } from "#app/model/homeFreshness";
import { session } from "#app/model/session";
import { EditPage } from "#app/widgets/hooks/useDeviceConfigSave";
import { useOnMountBeforePaint } from "#app/widgets/hooks/useOnMountBeforePaint";
import { mergeRowChanges } from "./mergeRowChanges";
import { toConfigRow, type VirtualConfigRow, type VirtualRowSource } from "./VirtualConfigRow";
import type { VirtualDeviceStorage } from "./virtualDeviceStorage";

/**
 * The lists that are being edited, each with its original rows. A settings view that contains this one in a tab gets
 * the edited list, and passes it back when the tab is opened again.
 */
const openedAs = new WeakMap<object, VirtualConfigRow[]>();

export interface VirtualRows {
  /** The virtual devices in the list, `undefined` until they are loaded from the cloud. */
  rows?: VirtualConfigRow[];
  /** The error if `rows` couldn't be loaded. */
  failure?: string;
  /** Loads `rows` from the cloud. */
  load(): void;
  /** Passes the rows to save to `ok`, including what others have changed in the meantime. */
  join(ok: (rows: VirtualConfigRow[]) => void, fail: Fail): void;
  /** Adds a row that is already stored in the cloud. */
  add(added: VirtualRowSource): void;
  /**
   * Must be called after each change: renders the list and passes it on. Changes that aren't stored in the cloud yet
   * need the unsaved-changes prompt.
   */
  changed(): void;
}

/** Returns the channels of a master for editing. `stored` is the list in its record. */
export function useVirtualRows(
  deviceKey: string,
  { key, isTold = false, deletion }: VirtualDeviceStorage,
  stored: VirtualRowSource[],
  onChange: (rows: VirtualConfigRow[]) => void,
): VirtualRows {
  const rows = useRef<VirtualConfigRow[]>(undefined);
  const [failure, setFailure] = useState<string>();
  const [, repaint] = useReducer((count: number) => count + 1, 0);

  const page = useContext(EditPage);
  const update = () => {
    repaint();
    if (rows.current) onChange(rows.current);
  };
  const changed = () => {
    update();
    if (!deletion) page.changed();
  };
  const open = (list: VirtualRowSource[]) => {
    rows.current = list.map(toConfigRow);
    openedAs.set(rows.current, list.map(toConfigRow));
    update();
  };
  const join: VirtualRows["join"] = (ok, fail) => {
    const mergeCurrentRows = (list: VirtualRowSource[]) => {
      // The list may have been opened by an earlier reply, and edited since.
      if (!rows.current) open(list);
      ok(mergeRowChanges(key, openedAs.get(rows.current!)!, rows.current!, list.map(toConfigRow)));
    };
    if (isTold && isHomeFresh()) return mergeCurrentRows(localVdevices(deviceKey));
    loadVdevices(deviceKey, mergeCurrentRows, (text) => {
      setFailure(failureText(text));
      fail(text);
    });
  };
  const add = (added: VirtualRowSource) => {
    openedAs.get(rows.current!)!.push(toConfigRow(added));
    rows.current!.push(toConfigRow(added));
    update();
  };
  const load = () => {
    setFailure(undefined);
    join(
      () => {},
      () => {},
    );
  };

  // Later changes of the model don't change the list while the user edits it.
  useOnMountBeforePaint(() => {
    const local = localVdevices(deviceKey);
    if (openedAs.has(stored)) {
      rows.current = stored as VirtualConfigRow[];
      update();
    }
    // With a gateway login there is only the cached list, which can't be saved.
    else if (!isCloudLogin()) open(stored);
    // An empty list may mean that it wasn't loaded yet.
    else if (isTold || (session.loaded && local.length > 0)) open(local);
    else load();
  });

  return { rows: rows.current, failure, load, join, add, changed };
}
