import { type ReactNode, useState } from "react";
import type { DialogField } from "#app/base/dialogForm";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { appText } from "#app/translation/appText";
import { blurTextField } from "../inputs/blurTextField";
import { Text_Input } from "../inputs/Text_Input";
import { Box } from "./PopUpBox";
import type { SettingDialogProps } from "./ValueDialog";
import "./LimitDialog.css";

interface LimitDialogProps extends SettingDialogProps {
  title: string;
  /** Text below the title. */
  tip?: string;
  fields: readonly DialogField[];
  /** Buttons that fill in values, which the user still has to confirm. */
  fills?: readonly { title: string; values: Fields }[];
  /** Returns the error of values that are valid individually, but not together. */
  check?(values: Fields): string | undefined;
  /** Rendered above the fields, such as buttons that switch between two sets of fields. */
  children?: ReactNode;
  /** Whether a tap next to the dialog cancels. */
  leavesBeside?: boolean;
}

/**
 * A dialog for limits, each with its unit. Typed values stay when the ranges of the fields change. An empty field is
 * rejected like any other invalid value. Too long values can't be typed.
 */
export function LimitDialog({
  title,
  tip,
  fields,
  fills,
  check,
  children,
  leavesBeside,
  ...setting
}: LimitDialogProps) {
  const { values, close, onValues } = setting;
  const [typed, setTyped] = useState(values);
  const textOf = ({ key }: DialogField) => String(typed[key] ?? "");

  const confirm = () => {
    const read = fields.map((field) => field.read(textOf(field)));
    const limits = Object.fromEntries(fields.map(({ key }, index) => [key, read[index]]));
    const error = read.includes(undefined) ? fields[read.indexOf(undefined)]!.error : check?.(limits);
    if (error) {
      toastShow(error);
      return;
    }
    close();
    onValues(limits);
  };
  const buttons = [
    { text: appText("取消"), action: close },
    { text: appText("确定"), action: confirm },
  ];
  const fillers = fills && (
    <div className="fills">
      {fills.map((fill) => (
        <button
          type="button"
          key={fill.title}
          onClick={() => setTyped((previous) => ({ ...previous, ...fill.values }))}
        >
          {fill.title}
        </button>
      ))}
    </div>
  );
  const onBackdrop = () => {
    if (!blurTextField() && leavesBeside) close();
  };
  return (
    <Box title={title} message={tip} buttons={buttons} className="wide limits" onGround={onBackdrop}>
      {children}
      {children && fillers}
      <div className="inputs">
        {fields.map((field) => (
          // biome-ignore lint/a11y/noLabelWithoutControl: the text field is its control
          <label key={field.key}>
            <span>{field.label}</span>
            <Text_Input
              message={textOf(field)}
              onValueChanged={(text) => setTyped((previous) => ({ ...previous, [field.key]: text }))}
              placeholder={field.placeholder}
              keyboardType={field.keyboard ?? "numeric"}
              maxLength={field.maxLength}
            />
            <i>{field.unit}</i>
          </label>
        ))}
      </div>
      {!children && fillers}
    </Box>
  );
}
