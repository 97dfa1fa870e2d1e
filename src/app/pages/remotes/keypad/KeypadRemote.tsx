import { codeSetAppliances } from "#app/automation/remote/codeSetAppliances";
import { KeypadView } from "#app/automation/remote/KeypadView";
import { openBrands } from "#app/automation/remote/openRemotePages";
import type { VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { CONTROL_NONE } from "#app/catalogue/SocketRemoteData";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useTeaching } from "./useTeaching";

interface KeypadRemoteProps extends ControlViewProps<VdeviceRecord> {
  /** Category of the appliance. */
  rowType: string;
}

function Remote({ navigator, data, cancelCallback, rowType }: KeypadRemoteProps) {
  const { id, controlType } = data;
  const isNew = sameId(controlType, CONTROL_NONE);
  const isKnown = id !== undefined;
  const { send, teach, isLearned, views } = useTeaching(data, isKnown && !isNew);
  useOnMount(() => {
    if (!isNew) return;
    cancelCallback();
    openBrands(navigator, { rowData: data, rowType });
  });
  return (
    <>
      <KeypadView
        isPaged
        keypad={codeSetAppliances[rowType]!.keypad!}
        tap={({ code }) => send({ keyCode: code })}
        longPress={({ code }) => teach({ keyCode: code })}
        isLearned={isLearned}
      />
      {views}
    </>
  );
}

/**
 * Control view of a television, a set-top box or a fan. The cached home doesn't contain the remote's id, so the view is
 * mounted again once it is loaded.
 */
export const KeypadRemote = (props: KeypadRemoteProps) => <Remote key={String(props.data.id)} {...props} />;
