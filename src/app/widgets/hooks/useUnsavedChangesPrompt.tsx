import { type ReactNode, useCallback, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { appText } from "#app/translation/appText";
import { Box } from "../dialogs/PopUpBox";
import { useLeaveGuard } from "./useLeaveGuard";

interface SaveQuestionOptions {
  text?: string;
  /** Whether the draft differs from the stored values. A page that can't compare them calls `changed` instead. */
  isChanged?: boolean;
  /** What the title bar's own 保存 does: it closes the page, or leaves it as it is. */
  save(): void;
  /** Closes the page. */
  leave(): void;
  /** A save is under way: what it sends may yet come to nothing, so the back key doesn't close the page. */
  isSaving: boolean;
  /** It is saved without the cloud, so a login to a gateway doesn't keep it from asking. */
  isLocal?: boolean;
}

interface SaveQuestion {
  /** The page calls it at each change that is worth the question. */
  changed(): void;
  /** To be spread into the title bar. */
  guard: { leftBackWithDialog?(): void };
  /** To be drawn. */
  question: ReactNode;
}

/** For an editor: whoever leaves it after a change is asked whether to save, if they can. */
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
      // The back key takes back the question: it must not be what drops the changes.
      <Box title={appText("提示")} buttons={buttons} leave={stay}>
        <p>{text}</p>
      </Box>
    ),
  };
}
