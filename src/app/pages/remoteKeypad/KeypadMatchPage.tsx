import { KeypadView } from "../../automation/remote/KeypadView";
import type { MatchParams } from "../../automation/remote/openRemotePages";
import { remoteKinds } from "../../automation/remote/remoteKinds";
import { useTrial } from "../../automation/remote/useTrial";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { BarPage } from "../../widgets/frames/BarPage";

/** Finds the code set that a television, a set-top box or a fan obeys. */
export function KeypadMatchPage(props: PageProps & MatchParams) {
  const { navigator, rowType } = props;
  const { title, keypad } = remoteKinds[rowType]!;
  const { send, foot } = useTrial(props);
  return (
    <BarPage title={appText(title)} navigator={navigator} leftBackWithDialog={navigator.popToTop}>
      <div className="rest remotepage">
        <KeypadView keypad={keypad!} tap={({ code }) => send({ keyCode: code })} />
      </div>
      {foot}
    </BarPage>
  );
}
