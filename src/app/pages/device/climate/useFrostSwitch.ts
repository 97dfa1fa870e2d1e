import type { HomeRecord } from "../../../base/records";
import { toastShow } from "../../../base/toast";
import { stateOf } from "../../../model/stateInfo";
import { appText } from "../../../translation/appText";
import { writeFunction } from "../../../widgets/controls/writeFunction";
import { useDragFreeze } from "../../../widgets/hooks/useDragFreeze";

const KEY = "low_temp_enable";

/** The switch that protects from frost: it moves at once, and goes back if the device refuses. */
export function useFrostSwitch(record: HomeRecord) {
  const { finger, drag, drop } = useDragFreeze<boolean, HomeRecord>(record);
  const flip = (next: boolean) => {
    drag(next);
    writeFunction(record, { [KEY]: next }, (isOk) => {
      if (isOk) toastShow(appText("成功"));
      // By now the record tells what became of it.
      drop(next);
    });
  };
  return { isOn: finger ?? Boolean(stateOf(record).function[KEY]), isMoving: finger !== undefined, flip };
}
