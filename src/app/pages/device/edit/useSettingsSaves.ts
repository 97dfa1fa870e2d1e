import { useRef } from "react";
import { emit } from "#app/base/events";
import { toastShow } from "#app/base/toast";
import type { ConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import type { PageRequest } from "#app/widgets/hooks/useRequest";

/** The saves that one tap on 保存 has started. */
interface Round {
  running: number;
  isDone: boolean;
  hasFailed: boolean;
}

/** Returns functions that save the settings views. Calls `saved` once, after the last save, if none has failed. */
export function useSettingsSaves(sendRequest: (request: PageRequest) => void, saved: () => void) {
  const round = useRef<Round>({ running: 0, isDone: false, hasFailed: false });

  const end = () => {
    const { running, isDone, hasFailed } = round.current;
    if (running === 0 && isDone && !hasFailed) saved();
  };
  const save = ({ check, run, title, okToast, failToast }: ConfigSave) => {
    const currentRound = round.current;
    const error = check?.();
    if (error) {
      toastShow(error);
      currentRound.hasFailed = true;
      return;
    }
    const onReply = () => {
      currentRound.running--;
      end();
    };
    currentRound.running++;
    sendRequest({
      title,
      failToast,
      send: (ok, fail) =>
        run(
          (reply) => {
            currentRound.isDone = true;
            // The toast would replace the error of another view.
            if (okToast && !currentRound.hasFailed) toastShow(okToast);
            ok(reply);
          },
          (failure) => {
            currentRound.hasFailed = true;
            fail(failure);
          },
        ),
      done: onReply,
      failed: onReply,
    });
  };
  const saveAll = () => {
    if (round.current.running > 0) return;
    // Counts as a save itself: otherwise a save with an immediate reply would end the round before the next one starts.
    round.current = { running: 1, isDone: false, hasFailed: false };
    emit("deviceConfig");
    round.current.running--;
    end();
  };
  return { save, saveAll };
}
