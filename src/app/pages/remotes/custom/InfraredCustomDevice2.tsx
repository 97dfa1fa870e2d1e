import { useEffect, useEffectEvent } from "react";
import { TRANSPONDER_TEACHING_HINTS } from "#app/automation/remote/teaching";
import { useLearnedKeys } from "#app/automation/remote/useLearnedKeys";
import { useRemote } from "#app/automation/remote/useRemote";
import type { VdeviceRecord } from "#app/base/records";
import { session } from "#app/model/session";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { RoundKey } from "#app/widgets/controls/RoundKey";
import { CustomKeys } from "./CustomKeys";
import { openApplianceKinds, openCustomRemoteEditor } from "./customKinds";
import { gridKeysOf } from "./gridKeysOf";
import { type Layout, readLayout } from "./layout";

type OwnRemoteProps = ControlViewProps<VdeviceRecord>;

function Remote({ navigator, data, cancelCallback, layout }: OwnRemoteProps & { layout: Layout }) {
  const remote = { deviceKey: data.masterDeviceKey, id: data.id!, idType: 2 } as const;
  const { isLearned, load, loadingOverlay } = useLearnedKeys(remote);
  const { send, teach, views } = useRemote({
    remote,
    isMatched: false,
    ...TRANSPONDER_TEACHING_HINTS,
    taught: () => load(),
  });
  const { keys, hasPad } = gridKeysOf(layout);
  const use = {
    tap: ({ code }: { code: number }) => send({ keyCode: code }),
    longPress: ({ code }: { code: number }) => teach({ keyCode: code }),
    isLearned,
  };
  const edit = () => {
    const { btnList, learnType } = layout;
    cancelCallback();
    if (learnType) openCustomRemoteEditor(navigator, { btnList, data, learnType, pushType: "Edit" });
  };
  return (
    <>
      <CustomKeys keys={keys} pad={hasPad ? use : undefined} {...use}>
        <RoundKey label={appText("编辑")} picture="key_edit" className="editing" onClick={edit} />
      </CustomKeys>
      {views}
      {loadingOverlay}
    </>
  );
}

/**
 * Control view of a remote whose buttons the user has selected and taught. If it has none yet, opens the page for
 * selecting an appliance.
 */
export function InfraredCustomDevice2(props: OwnRemoteProps) {
  const { navigator, data, cancelCallback } = props;
  const layout = readLayout(data.layout);
  // The cached home doesn't contain the buttons: only the cloud's home shows whether there are any.
  const isNew = session.loaded && !layout;
  const chooseKind = useEffectEvent(() => {
    cancelCallback();
    openApplianceKinds(navigator, { data });
  });
  useEffect(() => {
    if (isNew) chooseKind();
  }, [isNew]);
  if (layout) return <Remote {...props} layout={layout} />;
  return <p className="ownwait">{appText("加载中")}</p>;
}
