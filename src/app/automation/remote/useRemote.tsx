import { type ReactNode, useState } from "react";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import {
  deviceLearn,
  deviceLearnControl,
  deviceMatchControl,
  type PressReply,
  type RemoteId,
  type RemoteKeyPress,
} from "#app/communication/requests/SocketHttpAddRemote";
import type { Ok } from "#app/communication/rest/Fetch";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { useRequest } from "#app/widgets/hooks/useRequest";

interface RemoteUse {
  remote: RemoteId;
  /**
   * Whether the remote uses a code set of the cloud. Otherwise it sends learned codes. `undefined` while that is
   * unknown, because the cached home doesn't contain it.
   */
  isMatched: boolean | undefined;
  /**
   * Instructions for learning from the original remote: for a button without a code, and for one that is learned again.
   */
  unlearned: string;
  again: string;
  sentToast?: string;
  /** Called when the button's code was sent. */
  sent?(press: RemoteKeyPress): void;
  taught?(press: RemoteKeyPress): void;
}

/** Sends the buttons of a remote that is stored in the cloud, and offers to learn those without a code. */
export function useRemote({ remote, isMatched, unlearned, again, sentToast, sent, taught }: RemoteUse): {
  send(press: RemoteKeyPress): void;
  /** Offers to learn a button, even if it already has a code. */
  teach(press: RemoteKeyPress): void;
  views: ReactNode;
} {
  const { sendRequest, loadingOverlay } = useRequest();
  const [dialog, setDialog] = useState<{ text: string; press: RemoteKeyPress }>();

  const showLoadingMessage = () => toastShow(appText("数据加载中"));

  const send = (press: RemoteKeyPress) => {
    if (isMatched === undefined) return showLoadingMessage();
    const isSent = ({ code }: PressReply) => isMatched || sameId(code, 0);
    sendRequest<PressReply>({
      title: appText("控制中"),
      send(ok, fail) {
        const request = isMatched ? deviceMatchControl : deviceLearnControl;
        const onSuccess: Ok<PressReply> = (reply) => {
          if (sentToast && isSent(reply)) toastShow(appText(sentToast));
          ok(reply);
        };
        request({ ...remote, ...press }, onSuccess, fail);
      },
      done(reply) {
        if (isSent(reply)) sent?.(press);
        else if (sameId(reply.code, 1)) setDialog({ text: unlearned, press });
      },
    });
  };
  const learn = () => {
    const { keyCode, acStatus } = dialog!.press;
    setDialog(undefined);
    sendRequest({
      title: appText("学习中"),
      // The user can close the overlay, for example if the original remote lacks this button.
      isOptional: true,
      send: (ok, fail) => deviceLearn({ ...remote, keyCode, ...(acStatus && { acStatus }) }, ok, fail),
      okToast: appText("学习成功"),
      done: () => taught?.(dialog!.press),
    });
  };
  const views = (
    <>
      <PopUpBoxModal
        visible={dialog !== undefined}
        tipMessage={appText(dialog?.text ?? "")}
        okButtonAction={learn}
        cancleButtonAction={() => setDialog(undefined)}
      />
      {loadingOverlay}
    </>
  );
  const teach = (press: RemoteKeyPress) =>
    isMatched === undefined ? showLoadingMessage() : setDialog({ text: again, press });
  return { send, teach, views };
}
