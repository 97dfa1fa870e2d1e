import { useSyncExternalStore } from "react";
import { addListener } from "#app/base/events";
import { session } from "#app/model/session";
import { CoveredContext } from "#app/navigation/CoveredContext";
import type { PageProps } from "#app/navigation/screenRegistries";
import { MessageDialogQueue } from "#app/widgets/dialogs/MessageDialogQueue";
import { PopUpBoxSingleModel } from "#app/widgets/dialogs/PopUpBox";
import { openLoginAfterForcedLogout } from "./loginTasks";
import { MainView } from "./MainView";
import { ReplaceResultView } from "./ReplaceResultView";

const onForcedLogout = (notify: () => void) => {
  const listener = addListener("localControlTCPClose", notify);
  return () => listener.remove();
};

/** First screen after the login: the tabs, and the dialogs that appear above any page. */
export function MainPage({ navigator }: PageProps) {
  const reason = useSyncExternalStore(onForcedLogout, () => session.logoutReason);
  return (
    <>
      <MainView navigator={navigator} />
      <CoveredContext value={false}>
        <ReplaceResultView navigator={navigator} />
        <MessageDialogQueue />
        <PopUpBoxSingleModel
          visible={reason !== undefined}
          tipMessage={reason}
          buttonAction={() => openLoginAfterForcedLogout(navigator)}
        />
      </CoveredContext>
    </>
  );
}
