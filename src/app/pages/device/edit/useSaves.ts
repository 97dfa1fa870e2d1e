import { useRef } from "react";
import { emit } from "../../../base/events";
import { toastShow } from "../../../base/toast";
import type { ConfigSave } from "../../../widgets/hooks/useDeviceConfigSave";
import type { Asked } from "../../../widgets/hooks/useRequest";

/** Lets the settings views save, and calls `saved` once, after the last of their saves, if all of them went well. */
export function useSaves(ask: (request: Asked) => void, saved: () => void) {
  /** What one press of 保存 has started. */
  const round = useRef<{ running: number; results: boolean[] }>({ running: 0, results: [] });

  const end = () => {
    const { running, results } = round.current;
    if (running === 0 && results.length > 0 && results.every(Boolean)) saved();
  };
  const save = ({ check, run, title, okToast, failToast }: ConfigSave) => {
    const fault = check?.();
    if (fault) {
      toastShow(fault);
      round.current.results.push(false);
      return;
    }
    const answer = (isOk: boolean) => {
      round.current.running--;
      round.current.results.push(isOk);
      end();
    };
    round.current.running++;
    ask({ title, okToast, failToast, send: run, done: () => answer(true), failed: () => answer(false) });
  };
  const saveAll = () => {
    if (round.current.running > 0) return;
    // Counts as running itself: a save that is answered at once must not end the round before the next one begins.
    round.current = { running: 1, results: [] };
    emit("deviceConfig");
    round.current.running--;
    end();
  };
  return { save, saveAll };
}
