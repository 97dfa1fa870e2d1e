import { type ReactNode, useState } from "react";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import {
  deviceLearn,
  deviceLearnControl,
  deviceMatchControl,
  type Pressed,
  type RemoteId,
  type RemoteKeyPress,
} from "#app/communication/requests/SocketHttpAddRemote";
import type { Ok } from "#app/communication/rest/Fetch";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { useRequest } from "#app/widgets/hooks/useRequest";

interface RemoteUse {
  remote: RemoteId;
  /** It has a code set of the library; else it sends what it was taught. The phone's copy of a home doesn't tell. */
  isMatched: boolean | undefined;
  /** What one is told to do with the old remote: for a key without a code, and for one that is to be taught again. */
  unlearned: string;
  again: string;
  sentToast?: string;
  /** The appliance has got it. */
  sent?(press: RemoteKeyPress): void;
  taught?(press: RemoteKeyPress): void;
}

/** Sends keys of a remote that the cloud holds, and offers to teach those that have no code yet. */
export function useRemote({ remote, isMatched, unlearned, again, sentToast, sent, taught }: RemoteUse): {
  send(press: RemoteKeyPress): void;
  /** Offers to teach a key, whether it has a code or not. */
  teach(press: RemoteKeyPress): void;
  views: ReactNode;
} {
  const { ask, cover } = useRequest();
  const [asked, setAsked] = useState<{ text: string; press: RemoteKeyPress }>();

  const notYet = () => toastShow(appText("数据加载中"));

  const send = (press: RemoteKeyPress) => {
    if (isMatched === undefined) return notYet();
    const isSent = ({ code }: Pressed) => isMatched || sameId(code, 0);
    ask<Pressed>({
      title: appText("控制中"),
      send(ok, fail) {
        const request = isMatched ? deviceMatchControl : deviceLearnControl;
        const told: Ok<Pressed> = (reply) => {
          if (sentToast && isSent(reply)) toastShow(appText(sentToast));
          ok(reply);
        };
        request({ ...remote, ...press }, told, fail);
      },
      done(reply) {
        if (isSent(reply)) sent?.(press);
        else if (sameId(reply.code, 1)) setAsked({ text: unlearned, press });
      },
    });
  };
  const learn = () => {
    const { keyCode, acStatus } = asked!.press;
    setAsked(undefined);
    ask({
      title: appText("学习中"),
      // Whoever doesn't find the key needn't wait for the cloud to give up.
      isOptional: true,
      send: (ok, fail) => deviceLearn({ ...remote, keyCode, ...(acStatus && { acStatus }) }, ok, fail),
      okToast: appText("学习成功"),
      done: () => taught?.(asked!.press),
    });
  };
  const views = (
    <>
      <PopUpBoxModal
        visible={asked !== undefined}
        tipMessage={appText(asked?.text ?? "")}
        okButtonAction={learn}
        cancleButtonAction={() => setAsked(undefined)}
      />
      {cover}
    </>
  );
  const teach = (press: RemoteKeyPress) => (isMatched === undefined ? notYet() : setAsked({ text: again, press }));
  return { send, teach, views };
}
