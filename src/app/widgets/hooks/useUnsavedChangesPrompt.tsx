import { type ReactNode, useCallback, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { appText } from "#app/translation/appText";
import { Box } from "../dialogs/PopUpBox";
import { useLeaveGuard } from "./useLeaveGuard";

interface SaveQuestionOptions {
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

interface SaveQuestion {
  /** Call this on each change that needs the unsaved-changes prompt. */
  changed(): void;
  /** Props for the title bar. */
  guard: { leftBackWithDialog?(): void };
  /** The prompt. Render it in the page. */
  question: ReactNode;
}

/** The unsaved-changes prompt: shown when the user leaves an editor after a change, if the changes can be saved. */
export function useUnsavedChangesPrompt({
  text = appText("您将要退出此(编辑)页面，是否保存对此页面的修改？"),
  isChanged = false,
  save,
  leave,
  isSaving,
  isLocal = false,
}: SaveQuestionOptions): SaveQuestion {
  const [isMarked, setMarked] = useState(false);
  const [isAsking, setAsking] = useState(false);
  const ask = (isChanged || isMarked) && (isLocal || isCloudLogin()) ? () => setAsking(true) : undefined;
  const stay = () => setAsking(false);
  useLeaveGuard(isSaving ? stay : ask);

  const answer = (act: () => void) => () => {
    stay();
    act();
  };
  const buttons = [
    { text: appText("不保存"), action: answer(leave) },
    { text: appText("保存"), action: answer(save) },
  ];
  const changed = useCallback(() => setMarked(true), []);
  return {
    changed,
    guard: { leftBackWithDialog: ask },
    question: isAsking && (
      // The back key only closes the prompt: it must not discard the changes.
      <Box title={appText("提示")} buttons={buttons} leave={stay}>
        <p>{text}</p>
      </Box>
    ),
  };
}
