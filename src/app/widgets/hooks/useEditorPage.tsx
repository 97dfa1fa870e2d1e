import { useCallback, useEffect, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { Box } from "../dialogs/PopUpBox";
import type { BarPageProps } from "../frames/ListPage";
import { useLeaveGuard } from "./useLeaveGuard";
import type { useRequest } from "./useRequest";

interface EditorOptions {
  navigator: Navigator;
  /** The text of the unsaved-changes prompt. */
  text?: string;
  /** Whether the draft differs from the stored values. A page that can't compare them calls `changed` instead. */
  isChanged?: boolean;
  /** The action of 保存 in the title bar and in the prompt: it closes the page, or leaves it open. */
  save(): void;
  /** The requests that save. While one is pending, it may still fail, so the back key doesn't close the page. */
  request?: Pick<ReturnType<typeof useRequest>, "loadingOverlay" | "isBusy">;
  /** The page is saved without the cloud, so the prompt is also needed with a gateway login. */
  isLocal?: boolean;
}

interface EditorPage {
  /** Call this on each change that needs the unsaved-changes prompt. */
  changed(): void;
  /** Props for the frame of the page. */
  page: Pick<BarPageProps, "navigator" | "onAction" | "leftBackWithDialog" | "overlays">;
}

/** Makes the browser ask before it reloads or closes the app. */
function warnBeforeUnload(event: BeforeUnloadEvent): void {
  event.preventDefault();
  // Chromium before version 119.
  event.returnValue = "unsaved";
}

/**
 * For a page that edits something: its save button, the loading overlay of its requests, and the unsaved-changes prompt,
 * which is shown when the user leaves after a change, if the changes can be saved.
 */
export function useEditorPage({
  navigator,
  text = appText("您将要退出此(编辑)页面，是否保存对此页面的修改？"),
  isChanged = false,
  save,
  request,
  isLocal = false,
}: EditorOptions): EditorPage {
  const [isMarkedChanged, setMarkedChanged] = useState(false);
  const [isPromptOpen, setPromptOpen] = useState(false);
  const openPrompt =
    (isChanged || isMarkedChanged) && (isLocal || isCloudLogin()) ? () => setPromptOpen(true) : undefined;
  const closePrompt = () => setPromptOpen(false);
  useLeaveGuard(request?.isBusy ? closePrompt : openPrompt);
  const isUnsaved = openPrompt !== undefined;
  useEffect(() => {
    if (!isUnsaved) return;
    addEventListener("beforeunload", warnBeforeUnload);
    return () => removeEventListener("beforeunload", warnBeforeUnload);
  }, [isUnsaved]);

  const closeAnd = (act: () => void) => () => {
    closePrompt();
    act();
  };
  const buttons = [
    { text: appText("不保存"), action: closeAnd(navigator.pop) },
    { text: appText("保存"), action: closeAnd(save) },
  ];
  const overlays = (
    <>
      {isPromptOpen && (
        // The back key only closes the prompt: it must not discard the changes.
        <Box title={appText("提示")} message={text} buttons={buttons} onBack={closePrompt} />
      )}
      {request?.loadingOverlay}
    </>
  );
  const changed = useCallback(() => setMarkedChanged(true), []);
  return { changed, page: { navigator, onAction: save, leftBackWithDialog: openPrompt, overlays } };
}
