import { useLayoutEffect, useReducer, useRef, useState } from "react";
import { isCloudLogin } from "../../../base/flags";
import { cloudVdevices } from "../../../communication/cloudVdevices";
import type { Fail } from "../../../communication/Fetch";
import { failureText } from "../../../communication/failureText";
import { type Delivered, rowOf, type VirtualConfigRow } from "./VirtualConfigRow";

/** Lists under way. A view that shows this one by turns with its own settings gets the list and hands it back. */
const edited = new WeakSet<object>();

interface VirtualRows {
  /** Absent until the cloud has told. */
  rows?: VirtualConfigRow[];
  /** Why they aren't there. */
  failure?: string;
  /** Gives the rows as soon as they are there; asks the cloud for them where that is still to be done. */
  load(ok?: (rows: VirtualConfigRow[]) => void, fail?: Fail): void;
  /** Paints and hands on a list that was changed. */
  changed(): void;
}

/** The channels of a master, to be edited. `given` is the list in its record. */
export function useVirtualRows(
  deviceKey: string,
  given: Delivered[],
  handOn: (rows: VirtualConfigRow[]) => void,
): VirtualRows {
  const rows = useRef<VirtualConfigRow[]>(undefined);
  const [failure, setFailure] = useState<string>();
  const [, repaint] = useReducer((count: number) => count + 1, 0);

  const changed = () => {
    repaint();
    if (rows.current) handOn(rows.current);
  };
  const begin = (list: VirtualConfigRow[]) => {
    rows.current = list;
    edited.add(list);
    changed();
  };
  const load: VirtualRows["load"] = (ok = () => {}, fail = () => {}) => {
    if (rows.current) {
      ok(rows.current);
      return;
    }
    setFailure(undefined);
    cloudVdevices(
      deviceKey,
      (list) => {
        // An earlier answer may have come first, and be changed by now.
        if (!rows.current) begin(list.map(rowOf));
        ok(rows.current!);
      },
      (text) => {
        setFailure(failureText(text));
        fail(text);
      },
    );
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: what comes while the user edits doesn't change the list
  useLayoutEffect(() => {
    if (edited.has(given)) begin(given as VirtualConfigRow[]);
    // Without the cloud there is only the phone's own copy to look at, and no way to save it.
    else if (!isCloudLogin()) begin(given.map(rowOf));
    else load();
  }, []);

  return { rows: rows.current, failure, load, changed };
}
