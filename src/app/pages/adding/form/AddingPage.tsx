import { type KeyboardEvent, type ReactNode, useState } from "react";
import { toastShow } from "#app/base/toast";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { blurTextField } from "#app/widgets/inputs/blurTextField";
import "./AddingPage.css";

/** A value that the user can select in a row, or an action if `isSelected` is omitted. */
interface RowChoice {
  title: string;
  isSelected?: boolean;
  choose(navigator: Navigator): void;
}

export interface AddingRow {
  /** Includes the colon. */
  label: string;
  value: string;
  /** Makes the row a text field. Without `change` and `choices` it is read-only. */
  change?(text: string): void;
  placeholder?: string;
  keyboard?: "text" | "numeric" | "email";
  /** Makes the row a selection. The titles are shown without translation. */
  choices?: readonly RowChoice[];
  isLocked?: boolean;
}

interface AddingPageProps {
  navigator: Navigator;
  /** Label of the button in the title bar. Defaults to 添加. */
  submitText?: string;
  rows: readonly (AddingRow | false | undefined)[];
  /** Errors that prevent adding the device. Only the first one is shown. */
  errors: readonly (string | false | undefined)[];
  /** Called if there are no errors. */
  submit(): void;
  /** Whether leaving loses nothing, although the user has entered something: the device is being added, or was added. */
  canLeave?: boolean;
  /** Content above the rows; `children` are below them. */
  head?: ReactNode;
  children?: ReactNode;
}

const blurOnEnter = ({ key, nativeEvent }: KeyboardEvent) => {
  if (key === "Enter" && !nativeEvent.isComposing) blurTextField();
};

function TypedRow({ label, value, change, placeholder, keyboard = "text" }: AddingRow) {
  return (
    <label className="row">
      <span>{label}</span>
      <input
        value={value}
        placeholder={placeholder}
        inputMode={keyboard}
        enterKeyHint="done"
        autoComplete="off"
        autoCapitalize="none"
        autoCorrect="off"
        spellCheck={false}
        onChange={(event) => change?.(event.target.value)}
        onKeyDown={blurOnEnter}
      />
      <Picture name="common_edit" className="go" />
    </label>
  );
}

/** Form to add a device: its name, room, gateway and other fields. */
export function AddingPage({
  navigator,
  submitText,
  rows,
  errors,
  submit,
  canLeave = false,
  head,
  children,
}: AddingPageProps) {
  /**
   * The row whose choices are open, as it was at the tap: later choices must not move those under the user's finger.
   */
  const [opened, setOpened] = useState<AddingRow>();
  const [hasEntered, setEntered] = useState(false);
  const visibleRows = rows.filter((row) => !!row);
  const close = () => setOpened(undefined);

  const confirm = () => {
    blurTextField();
    const error = errors.find(Boolean);
    if (error) toastShow(error);
    else submit();
  };
  const { page } = useEditorPage({ navigator, isChanged: hasEntered && !canLeave, save: confirm });
  const enter = (change: (text: string) => void) => (text: string) => {
    setEntered(true);
    change(text);
  };
  return (
    <SettingsPage title={appText("添加设备")} actionText={submitText ?? appText("添加")} className="adding" {...page}>
      {head}
      <div className="rows">
        {visibleRows.map((row) => {
          const { label, value, change, choices, isLocked } = row;
          if (change) return <TypedRow key={label} {...row} change={enter(change)} />;
          const texts = (
            <>
              <span>{label}</span>
              <span className="val one">{value}</span>
            </>
          );
          if (!choices)
            return (
              <p key={label} className="row readonly">
                {texts}
              </p>
            );
          return (
            <button
              type="button"
              key={label}
              className="row"
              aria-expanded={label === opened?.label}
              aria-disabled={isLocked}
              onClick={() => !isLocked && setOpened(row)}
            >
              {texts}
              {!isLocked && <Picture name={label === opened?.label ? "common_up" : "common_down"} className="go" />}
            </button>
          );
        })}
      </div>
      {children}
      <BottomSelectedModal
        isShow={opened !== undefined}
        isLow
        title={appText("请选择")}
        translate={String}
        dataList={opened?.choices ?? []}
        clickAction={({ choose }) => {
          close();
          choose(navigator);
        }}
        cancelAction={close}
      />
    </SettingsPage>
  );
}
