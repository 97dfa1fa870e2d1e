import { useState } from "react";
import { trackItemChanges, type VersionToSend } from "./trackItemChanges";

interface Selection<Value> {
  value: Value;
  versionToSend: VersionToSend;
}

/**
 * For the settings view of a panel: what the user has selected for its buttons until it is saved. `readStored` returns
 * what the panel has reported for a button.
 */
export function useSelections<Value>(readStored: (key: number) => Value) {
  const [selections, setSelections] = useState<Record<number, Selection<Value>>>({});
  return {
    /**
     * Returns the selected value, or the reported one as long as there is none: a save must not undo what another phone
     * has saved in the meantime.
     */
    read: (key: number): Value => selections[key]?.value ?? readStored(key),
    /** Call this when the user starts to select a value. Returns a function that keeps the selected one. */
    begin(key: number): (value: Value) => void {
      const versionToSend = trackItemChanges({ value: readStored(key) });
      return (value) => setSelections((previous) => ({ ...previous, [key]: { value, versionToSend } }));
    },
    /**
     * Call this before each save. Returns an error message if another phone has changed what the user has selected: the
     * next save replaces it.
     */
    findConflict(): string | undefined {
      const versions = Object.entries(selections).map(([key, { value, versionToSend }]) =>
        versionToSend({ value }, { value: readStored(Number(key)) }),
      );
      return versions.find((version) => typeof version === "string");
    },
  };
}
