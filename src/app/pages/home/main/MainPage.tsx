import { useSyncExternalStore } from "react";
import { addListener } from "#app/base/events";
import { session } from "#app/model/session";
import { Covered } from "#app/navigation/covered";
import type { PageProps } from "#app/navigation/registers";
import { PopUpBoxSingleModel } from "#app/widgets/dialogs/PopUpBox";
import { Told } from "#app/widgets/dialogs/Told";
import { MainView } from "./MainView";
import { logout } from "./mainWork";
import { ReplaceResultView } from "./ReplaceResultView";

const onForcedLogout = (wake: () => void) => {
  const listener = addListener("localControlTCPClose", wake);
  return () => listener.remove();
};

/** The lowest screen of a logged-in user: the tabs, and what is told over whichever page is open. */
export function MainPage({ navigator }: PageProps) {
  const reason = useSyncExternalStore(onForcedLogout, () => session.logoutReason);
  return (
    <>
      <MainView navigator={navigator} />
      <Covered value={false}>
        <ReplaceResultView navigator={navigator} />
        <Told />
        <PopUpBoxSingleModel
          visible={reason !== undefined}
          tipMessage={reason}
          buttonAction={() => logout(navigator)}
        />
      </Covered>
    </>
  );
}
