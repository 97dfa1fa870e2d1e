import { useState } from "react";
import { NO_FILTER } from "../lists/meetFilterConditions";

/** What a list of devices is narrowed to. Without devices there is no bar by which to undo a choice, so none counts. */
export function useDeviceFilter(hasDevices: boolean) {
  const [chosen, choose] = useState(NO_FILTER);
  return { filter: hasDevices ? chosen : NO_FILTER, choose };
}
