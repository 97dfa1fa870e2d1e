import { KeypadView } from "#app/automation/remote/KeypadView";
import type { MatchParams } from "#app/automation/remote/openRemotePages";
import { remoteKinds } from "#app/automation/remote/remoteKinds";
import { useTrial } from "#app/automation/remote/useTrial";
import type { PageProps } from "#app/navigation/registers";
import { appText } from "#app/translation/appText";
import { BarPage } from "#app/widgets/frames/BarPage";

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
