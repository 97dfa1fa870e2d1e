import { useContext, useReducer, useRef, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { Fail } from "#app/communication/rest/Fetch";
import { failureText } from "#app/communication/rest/failureText";
import { loadVdevices, localVdevices } from "#app/communication/sync/cloudVdevices";
import { isHomeFresh } from "#app/model/homeFreshness";
import { session } from "#app/model/session";
import { EditPage } from "#app/widgets/hooks/useDeviceConfigSave";
import { useOnMountBeforePaint } from "#app/widgets/hooks/useOnMountBeforePaint";
import { joinRows } from "./joinRows";
import { type Delivered, rowOf, type VirtualConfigRow } from "./VirtualConfigRow";
import type { VirtualDeviceStorage } from "./virtualDeviceStorage";

/**
 * Lists under way, each with what it was when it was opened. A view that shows this one by turns with its own settings
 * gets the list and hands it back.
 */
const openedAs = new WeakMap<object, VirtualConfigRow[]>();

export interface VirtualRows {
  /** Absent until the cloud has told. */
  rows?: VirtualConfigRow[];
  /** Why they aren't there. */
  failure?: string;
  /** Asks the cloud for them. */
  load(): void;
  /** Gives what is to be saved: the rows, joined with what others have changed by now. */
  join(ok: (rows: VirtualConfigRow[]) => void, fail: Fail): void;
  /** Takes in one that the cloud has already. */
  add(added: Delivered): void;
  /** Paints and hands on a list that was changed; what the cloud doesn't know yet is worth a question on leaving. */
  changed(): void;
}

/** The channels of a master, to be edited. `given` is the list in its record. */
export function useVirtualRows(
  deviceKey: string,
  { key, isTold = false, deletion }: VirtualDeviceStorage,
  given: Delivered[],
  handOn: (rows: VirtualConfigRow[]) => void,
): VirtualRows {
  const rows = useRef<VirtualConfigRow[]>(undefined);
  const [failure, setFailure] = useState<string>();
  const [, repaint] = useReducer((count: number) => count + 1, 0);

  const page = useContext(EditPage);
  const paint = () => {
    repaint();
    if (rows.current) handOn(rows.current);
  };
  const changed = () => {
    paint();
    if (!deletion) page.changed();
  };
  const open = (list: Delivered[]) => {
    rows.current = list.map(rowOf);
    openedAs.set(rows.current, list.map(rowOf));
    paint();
  };
  const join: VirtualRows["join"] = (ok, fail) => {
    const take = (list: Delivered[]) => {
      // An earlier answer may have come first, and be changed by now.
      if (!rows.current) open(list);
      ok(joinRows(key, openedAs.get(rows.current!)!, rows.current!, list.map(rowOf)));
    };
    if (isTold && isHomeFresh()) return take(localVdevices(deviceKey));
    loadVdevices(deviceKey, take, (text) => {
      setFailure(failureText(text));
      fail(text);
    });
  };
  const add = (added: Delivered) => {
    openedAs.get(rows.current!)!.push(rowOf(added));
    rows.current!.push(rowOf(added));
    paint();
  };
  const load = () => {
    setFailure(undefined);
    join(
      () => {},
      () => {},
    );
  };

  // What comes while the user edits doesn't change the list.
  useOnMountBeforePaint(() => {
    const known = localVdevices(deviceKey);
    if (openedAs.has(given)) {
      rows.current = given as VirtualConfigRow[];
      paint();
    }
    // Without the cloud there is only the phone's own copy to look at, and no way to save it.
    else if (!isCloudLogin()) open(given);
    // An empty list may only mean that nobody has told yet.
    else if (isTold || (session.loaded && known.length > 0)) open(known);
    else load();
  });

  return { rows: rows.current, failure, load, join, add, changed };
}
