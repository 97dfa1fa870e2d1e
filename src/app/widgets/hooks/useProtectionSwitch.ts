import { useState } from "react";
import type { HomeRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { stateOf } from "#app/model/stateInfo";
import { sendDeviceCommand } from "../controls/sendDeviceCommand";
import { useDragFreeze } from "./useDragFreeze";

/** A setting against frost or overload. The new value is shown immediately, and reset if the device rejects it. */
export function useProtectionSwitch(record: HomeRecord, key: string, okToast: string) {
  const { draggedValue, drag, release, drop } = useDragFreeze<unknown, HomeRecord>(record);
  const [isMoving, setMoving] = useState(false);
  const set = (newValue: unknown) => {
    drag(newValue);
    setMoving(true);
    sendDeviceCommand(record, { [key]: newValue }, (isOk) => {
      setMoving(false);
      if (!isOk) return drop(newValue);
      toastShow(okToast);
      // The report is in the model already, but this view only gets it with the next render.
      release(newValue);
    });
  };
  return { value: draggedValue ?? stateOf(record).function[key], isMoving, set };
}
