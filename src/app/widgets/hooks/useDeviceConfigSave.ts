import { createContext, useContext } from "react";
import type { Fail, SuccessCallback } from "#app/communication/rest/Fetch";
import { useAppEvent } from "./useAppEvent";

export interface ConfigSave {
  /** What the page's cover says meanwhile. */
  title: string;
  /** What is wrong with the inputs, if something is: told, and nothing is sent. */
  check?(): string | undefined;
  run(ok: SuccessCallback, fail: Fail): void;
  okToast?: string;
  /** In place of what the failure says. */
  failToast?: string;
}

/**
 * The device edit page, as its settings views know it. It covers itself while they save, and leaves once, after the last
 * of them, if none failed.
 */
export const EditPage = createContext<{
  save(request: ConfigSave): void;
  /** There is something to save: whoever leaves the page is asked whether to. */
  changed(): void;
}>({ save() {}, changed() {} });

/** For a settings view: saves when the edit page's 保存 is pressed. It calls what this returns at each change that is worth a question. */
export function useDeviceConfigSave(request: ConfigSave): () => void {
  const { save, changed } = useContext(EditPage);
  useAppEvent("deviceConfig", () => save(request));
  return changed;
}
