import { useContext, useState } from "react";
import { noop } from "#app/base/noop";
import type { Fields } from "#app/base/records";
import { EditPage } from "#app/widgets/hooks/useDeviceConfigSave";
import { useOnMount } from "#app/widgets/hooks/useOnMount";

/** Numbers by their keys. Where a sensor hasn't told one, it is the one given; it may come as text. */
export const numbersOf = (told: Fields, standards: Record<string, number>): Fields =>
  Object.fromEntries(
    Object.entries(standards).map(([key, standard]) => {
      const number = Number.parseFloat(told[key]);
      return [key, Number.isNaN(number) ? standard : number];
    }),
  );

/**
 * What a sensor tells of its settings, and over it what the user has changed: that stays, whatever the sensor reports. So
 * saving doesn't undo what another phone has saved meanwhile. `read` asks the sensor when its view opens; silence changes
 * nothing.
 */
export function useSensorSettings(told: Fields, read?: (ok: () => void, fail: () => void) => void) {
  const page = useContext(EditPage);
  const [changed, setChanged] = useState<Fields>({});
  const [isAnswered, setAnswered] = useState(false);
  useOnMount(() => read?.(() => setAnswered(true), noop));
  return {
    values: { ...told, ...changed },
    change(news: Fields) {
      page.changed();
      setChanged((others) => ({ ...others, ...news }));
    },
    isAnswered,
  };
}
