import { TRANSPONDER_TEACHING_HINTS } from "#app/automation/remote/teaching";
import { useLearnedKeys } from "#app/automation/remote/useLearnedKeys";
import { useRemote } from "#app/automation/remote/useRemote";
import type { VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { CONTROL_LEARNED, CONTROL_MATCHED } from "#app/catalogue/SocketRemoteData";
import { appText } from "#app/translation/appText";

const HINT = TRANSPONDER_TEACHING_HINTS.again;

/**
 * Returns functions that send and teach the buttons of an IR blaster's remote, and which buttons have a code.
 * `loadsOnMount` loads these on mount.
 */
export function useTeaching({ masterDeviceKey, id = "", controlType }: VdeviceRecord, loadsOnMount: boolean) {
  const remote = { deviceKey: masterDeviceKey, id, idType: 2 } as const;
  const { isLearned, load, loadingOverlay } = useLearnedKeys(remote, loadsOnMount);
  const { send, teach, views } = useRemote({
    remote,
    isMatched: controlType === undefined ? undefined : sameId(controlType, CONTROL_MATCHED),
    unlearned: HINT,
    again: HINT,
    sentToast: "控制信息发送成功",
    taught: () => load(appText("学习中")),
  });
  return {
    send,
    teach,
    // Other remotes have a code for every button.
    ...(sameId(controlType, CONTROL_LEARNED) && { isLearned }),
    views: (
      <>
        {views}
        {loadingOverlay}
      </>
    ),
  };
}
