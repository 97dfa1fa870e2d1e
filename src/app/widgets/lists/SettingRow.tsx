import { type ReactNode, useState } from "react";
import type { DialogField } from "#app/base/dialogForm";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import type { CommandableRecord } from "#app/model/pendingCommands";
import { PendingSpinner } from "../controls/PendingSpinner";
import { Picture } from "../controls/Picture";
import { SelectionMark } from "../controls/SelectionMark";
import { Toggle } from "../controls/Toggle";
import { type SettingDialogProps, ValueDialog } from "../dialogs/ValueDialog";

/** A settings row: what it shows, and at most one action. */
export interface Setting {
  label: string;
  /** Key of the value that the row shows and changes. */
  key?: string;
  unit?: string;
  /** Formats the value. Defaults to the value with its unit. */
  text?(value: unknown): string;
  /** Shown by a tap on the info icon after the label. */
  hint?: string;

  /** A tap opens a dialog for the value, with the row's label as its title. */
  input?: Omit<DialogField, "key" | "label">;
  /** A tap opens this dialog, which may also change other values. */
  dialog?(setting: SettingDialogProps): ReactNode;
  /**
   * Two values to toggle; all except the first count as on. With `text`, the row shows that text, otherwise a toggle
   * switch. Next to a switch, the row may also have `input`.
   */
  toggleValues?: readonly [off: unknown, on: unknown];
  /** A few options with short names, side by side. */
  choices?: readonly { title: string; value: unknown }[];
  /** Makes the row an option of its key: the option's value, and the rows shown below it while it is selected. */
  option?: { value: unknown; rows?: readonly Setting[] };
  /** Opens a page. */
  open?(): void;
  /** Why the value is unknown. Shown instead of the value, which can't be changed then. */
  missing?: string | false;
  /** A button, if the row has no other action. Shows a spinner while its command to `record` is pending. */
  button?: { title: string; press(): void; record?: CommandableRecord };
}

/** Not a button, because it is inside one. Screen readers read it together with the row. */
const Hint = ({ text }: { text: string }) => (
  <span
    className="info hit"
    role="img"
    aria-label={text}
    onClick={(event) => {
      event.stopPropagation();
      toastShow(text);
    }}
  >
    <Picture name="info" />
  </span>
);

interface InlineOptionsProps {
  label: string;
  choices: NonNullable<Setting["choices"]>;
  value: unknown;
  choose(value: unknown): void;
}

const InlineOptions = ({ label, choices, value, choose }: InlineOptionsProps) => (
  <div className="few" role="radiogroup" aria-label={label}>
    {choices.map(({ title, value: optionValue }) => (
      <button
        type="button"
        role="radio"
        key={title}
        aria-checked={optionValue === value}
        onClick={() => choose(optionValue)}
      >
        <SelectionMark isSelected={optionValue === value} />
        {title}
      </button>
    ))}
  </div>
);

interface SettingRowProps {
  setting: Setting;
  /** Whether the row belongs to the option above it. */
  isSub: boolean;
  values: Fields;
  /** Called with the changed values. */
  change(values: Fields): void;
}

export function SettingRow({ setting, isSub, values, change }: SettingRowProps) {
  const [isOpen, setOpen] = useState(false);
  const {
    missing,
    label,
    key = "",
    unit = "",
    text,
    hint,
    input,
    toggleValues,
    choices,
    option,
    open,
    button,
  } = setting;
  const className = isSub ? "row sub" : "row";
  if (missing) {
    return (
      <div className={`${className} missing`}>
        <span className="one">{label}</span>
        <span className="val">{missing}</span>
      </div>
    );
  }

  const value = values[key];
  const set = (newValue: unknown) => change({ [key]: newValue });
  const toggle = toggleValues && (() => set(value === toggleValues[0] ? toggleValues[1] : toggleValues[0]));
  const hasSwitch = toggle && !text;
  const dialog = input
    ? (props: SettingDialogProps) => <ValueDialog title={label} fields={[{ ...input, key }]} {...props} />
    : setting.dialog;

  const renderEnd = () => {
    if (option) return null;
    if (choices) return <InlineOptions label={label} choices={choices} value={value} choose={set} />;
    const go = (dialog || open) && <Picture name="common_click_right" className="go" />;
    if (hasSwitch) {
      return (
        <>
          <Toggle label={label} isOn={value !== toggleValues[0]} onFlip={toggle} />
          {go}
        </>
      );
    }
    return (
      <>
        <span className={toggle ? "badge" : "val one"}>{text ? text(value) : `${value ?? ""}${unit}`}</span>
        {go}
        {button && (
          <button type="button" className="word" onClick={button.press}>
            {button.title}
            {button.record && <PendingSpinner record={button.record} button={button.title} />}
          </button>
        )}
      </>
    );
  };
  const contents = (
    <>
      {option && <SelectionMark isSelected={option.value === value} />}
      <span className="one">{label}</span>
      {hint && <Hint text={hint} />}
      {renderEnd()}
    </>
  );

  const tap = option ? () => set(option.value) : dialog ? () => setOpen(true) : text && toggle ? toggle : open;
  if (!tap) return <div className={className}>{contents}</div>;
  return (
    <>
      {hasSwitch ? (
        <div className={className}>
          <button type="button" className="one wide" onClick={tap}>
            {label}
          </button>
          {renderEnd()}
        </div>
      ) : (
        <button type="button" className={className} aria-pressed={option && option.value === value} onClick={tap}>
          {contents}
        </button>
      )}
      {isOpen && dialog?.({ values, close: () => setOpen(false), onValues: change })}
    </>
  );
}
