import { codeSetAppliances } from "#app/automation/remote/codeSetAppliances";
import { KeypadView } from "#app/automation/remote/KeypadView";
import type { RemoteKey } from "#app/automation/remote/keypads";
import type { LearnInputs } from "#app/automation/remote/openRemotePages";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useTeaching } from "./useTeaching";

interface KeypadLearnProps extends PageProps, LearnInputs {
  rowType: string;
  /**
   * Shows from the start which buttons were learned earlier. Otherwise they are loaded after the first one was taught.
   */
  loadsOnMount: boolean;
}

/** Page for teaching the remote of a television, a set-top box or a fan. */
export function KeypadLearnPage({ navigator, data, rowType, loadsOnMount }: KeypadLearnProps) {
  const { teach, isLearned, views } = useTeaching(data, loadsOnMount);
  const learn = ({ code }: RemoteKey) => teach({ keyCode: code });
  return (
    <SettingsPage
      title={data.alias ?? ""}
      navigator={navigator}
      actionText={appText("完成")}
      onAction={navigator.popToTop}
      leftBackWithDialog={navigator.popToTop}
      className="remotepage"
    >
      <KeypadView keypad={codeSetAppliances[rowType]!.keypad!} tap={learn} longPress={learn} isLearned={isLearned} />
      {views}
    </SettingsPage>
  );
}
