import { type ReactNode, useCallback, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { appText } from "#app/translation/appText";
import { Box } from "../dialogs/PopUpBox";
import { useLeaveGuard } from "./useLeaveGuard";

interface PromptOptions {
  text?: string;
  /** Whether the draft differs from the stored values. A page that can't compare them calls `changed` instead. */
  isChanged?: boolean;
  /** The action of 保存 in the title bar: it closes the page, or leaves it open. */
  save(): void;
  /** Closes the page. */
  leave(): void;
  /** Whether a save is pending. It may still fail, so the back key doesn't close the page. */
  isSaving: boolean;
  /** The page is saved without the cloud, so the prompt is also needed with a gateway login. */
  isLocal?: boolean;
}

interface UnsavedChangesPrompt {
  /** Call this on each change that needs the unsaved-changes prompt. */
  changed(): void;
  /** Props for the title bar. */
  guard: { leftBackWithDialog?(): void };
  /** The prompt. Render it in the page. */
  question: ReactNode;
}

/** The prompt for unsaved changes: shown when the user leaves an editor after a change, if the changes can be saved. */
export function useUnsavedChangesPrompt({
  text = appText("您将要退出此(编辑)页面，是否保存对此页面的修改？"),
  isChanged = false,
  save,
  leave,
  isSaving,
  isLocal = false,
}: PromptOptions): UnsavedChangesPrompt {
  const [isMarkedChanged, setMarkedChanged] = useState(false);
  const [isPromptOpen, setPromptOpen] = useState(false);
  const openPrompt =
    (isChanged || isMarkedChanged) && (isLocal || isCloudLogin()) ? () => setPromptOpen(true) : undefined;
  const closePrompt = () => setPromptOpen(false);
  useLeaveGuard(isSaving ? closePrompt : openPrompt);

  const closeAnd = (act: () => void) => () => {
    closePrompt();
    act();
  };
  const buttons = [
    { text: appText("不保存"), action: closeAnd(leave) },
    { text: appText("保存"), action: closeAnd(save) },
  ];
  const changed = useCallback(() => setMarkedChanged(true), []);
  return {
    changed,
    guard: { leftBackWithDialog: openPrompt },
    question: isPromptOpen && (
      // The back key only closes the prompt: it must not discard the changes.
      <Box title={appText("提示")} buttons={buttons} leave={closePrompt}>
        <p>{text}</p>
      </Box>
    ),
  };
}
