import { integerParser } from "#app/base/integerParser";
import { toastShow } from "#app/base/toast";
import { AlertModal } from "#app/widgets/dialogs/AlertModal";
import type { SettingDialogProps } from "#app/widgets/dialogs/ValueDialog";

interface AskedDegrees {
  /** Key of the temperature in the row's values. */
  key: string;
  title: string;
  hint: string;
  /** Initial value of the text field. The field is empty if it is 0. */
  initial: unknown;
  range: readonly [lowest: number, highest: number];
  /** Toast for any other input. */
  error: string;
  /** Current maximum, and the toast if the input exceeds it. */
  limit?: { highest: number; error: string };
}

/** Returns the dialog for a settings row with a temperature in whole degrees. */
export const degreesDialog =
  ({ key, title, hint, initial, range, error, limit }: AskedDegrees) =>
  ({ close, onValues }: SettingDialogProps) => {
    const confirm = (text = "") => {
      const degrees = integerParser(...range)(text);
      if (degrees === undefined) return toastShow(error);
      if (limit && degrees > limit.highest) return toastShow(limit.error);
      close();
      onValues({ [key]: degrees });
    };
    return (
      <AlertModal
        dialogVisiable
        inputCounts="onlyOneInput"
        type={title}
        message={initial ? String(initial) : ""}
        placeholder={hint}
        keyboardType="numeric"
        dialogCallback={confirm}
        cancelPressed={close}
      />
    );
  };
