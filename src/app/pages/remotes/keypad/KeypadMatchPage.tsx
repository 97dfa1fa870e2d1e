import { codeSetAppliances } from "#app/automation/remote/codeSetAppliances";
import { KeypadView } from "#app/automation/remote/KeypadView";
import type { MatchInputs } from "#app/automation/remote/openRemotePages";
import { useCodeSetTrial } from "#app/automation/remote/useCodeSetTrial";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { ListPage } from "#app/widgets/frames/ListPage";

/** Finds the code set that works for a television, a set-top box or a fan. */
export function KeypadMatchPage(props: PageProps & MatchInputs) {
  const { navigator, rowType } = props;
  const { title, keypad } = codeSetAppliances[rowType]!;
  const { send, foot } = useCodeSetTrial(props);
  return (
    <ListPage title={appText(title)} navigator={navigator} leftBackWithDialog={navigator.popToTop}>
      <div className="rest remotepage">
        <KeypadView keypad={keypad!} tap={({ code }) => send({ keyCode: code })} />
      </div>
      {foot}
    </ListPage>
  );
}
