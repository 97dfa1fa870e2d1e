import { integerParser } from "#app/base/integerParser";
import { toastShow } from "#app/base/toast";
import { AlertModal } from "#app/widgets/dialogs/AlertModal";
import type { SettingDialogProps } from "#app/widgets/dialogs/ValueDialog";

interface AskedDegrees {
  /** Names the temperature among the values. */
  key: string;
  title: string;
  hint: string;
  /** Stands in the field at first; nothing when it is 0. */
  start: unknown;
  range: readonly [lowest: number, highest: number];
  /** What is told of anything else. */
  fault: string;
  /** What may not be exceeded just now, and what is told then. */
  limit?: { highest: number; fault: string };
}

/** The dialog of a row that sets a temperature in whole degrees. */
export const askDegrees =
  ({ key, title, hint, start, range, fault, limit }: AskedDegrees) =>
  ({ close, onValues }: SettingDialogProps) => {
    const confirm = (text = "") => {
      const degrees = integerParser(...range)(text);
      if (degrees === undefined) return toastShow(fault);
      if (limit && degrees > limit.highest) return toastShow(limit.fault);
      close();
      onValues({ [key]: degrees });
    };
    return (
      <AlertModal
        dialogVisiable
        inputCounts="onlyOneInput"
        type={title}
        message={start ? String(start) : ""}
        placeholder={hint}
        keyboardType="numeric"
        dialogCallback={confirm}
        cancelPressed={close}
      />
    );
  };
