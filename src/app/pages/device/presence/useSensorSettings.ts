import { useContext, useState } from "react";
import { noop } from "#app/base/noop";
import type { Fields } from "#app/base/records";
import { EditPage } from "#app/widgets/hooks/useDeviceConfigSave";
import { useOnMount } from "#app/widgets/hooks/useOnMount";

/** Returns the numbers for the keys of `defaults`. The sensor may report numbers as strings. */
export const toNumbers = (reported: Fields, defaults: Record<string, number>): Fields =>
  Object.fromEntries(
    Object.entries(defaults).map(([key, fallback]) => {
      const number = Number.parseFloat(reported[key]);
      return [key, Number.isNaN(number) ? fallback : number];
    }),
  );

/**
 * Returns the reported settings of a sensor, overridden by the user's changes. Later reports don't replace these
 * changes, and saving doesn't undo what another phone has saved in the meantime. `read` requests the settings on mount;
 * without a reply nothing changes.
 */
export function useSensorSettings(reported: Fields, read?: (ok: () => void, fail: () => void) => void) {
  const page = useContext(EditPage);
  const [changed, setChanged] = useState<Fields>({});
  const [isAnswered, setAnswered] = useState(false);
  useOnMount(() => read?.(() => setAnswered(true), noop));
  return {
    values: { ...reported, ...changed },
    change(changes: Fields) {
      page.changed();
      setChanged((others) => ({ ...others, ...changes }));
    },
    isAnswered,
  };
}
