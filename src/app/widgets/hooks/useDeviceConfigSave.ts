import { createContext, useContext } from "react";
import type { Fail, SuccessCallback } from "#app/communication/rest/Fetch";
import { useAppEvent } from "./useAppEvent";

export interface ConfigSave {
  /** Text of the page's loading overlay. */
  title: string;
  /** Returns the error of the inputs, if there is one. It is shown, and nothing is sent. */
  check?(): string | undefined;
  run(ok: SuccessCallback, fail: Fail): void;
  okToast?: string;
  /** Defaults to the error of the request. */
  failToast?: string;
}

/**
 * How settings views access the device edit page. The page shows the loading overlay while they save, and closes after
 * the last of them, if none has failed.
 */
export const EditPage = createContext<{
  save(request: ConfigSave): void;
  /** Marks unsaved changes, so that the page shows the unsaved-changes prompt when the user leaves. */
  changed(): void;
}>({ save() {}, changed() {} });

/**
 * For a settings view: runs `request` when 保存 of the edit page is pressed. Returns a function to call on each change
 * that needs the unsaved-changes prompt.
 */
export function useDeviceConfigSave(request: ConfigSave): () => void {
  const { save, changed } = useContext(EditPage);
  useAppEvent("deviceConfig", () => save(request));
  return changed;
}
