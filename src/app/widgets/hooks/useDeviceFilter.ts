import { useState } from "react";
import { NO_FILTER } from "../lists/meetFilterConditions";

/**
 * The state of a device filter. Ignored while there are no devices, because the filter bar to reset it is hidden then.
 */
export function useDeviceFilter(hasDevices: boolean) {
  const [selected, choose] = useState(NO_FILTER);
  return { filter: hasDevices ? selected : NO_FILTER, choose };
}
