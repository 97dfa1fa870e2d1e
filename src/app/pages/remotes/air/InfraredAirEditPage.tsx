import { useEffect, useEffectEvent } from "react";
import { type LearnInputs, openBrands } from "#app/automation/remote/openRemotePages";
import { useSavedRemoteState } from "#app/automation/remote/useSavedRemoteState";
import type { VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { CONTROL_MATCHED, CONTROL_NONE, REMOTE_CATEGORY_AIR } from "#app/catalogue/SocketRemoteData";
import type { ControlViewProps, PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import { INITIAL_AIR_STATUS, parseAirStatus } from "./airStatus";
import { CloudAir } from "./CloudAir";

/** The remote with the state that the cloud has stored. */
function KeptAir({ data }: { data: VdeviceRecord }) {
  const { id = data.vdeviceId, vdeviceId, masterDeviceKey, controlType } = data;
  const { status, change } = useSavedRemoteState(vdeviceId, parseAirStatus, INITIAL_AIR_STATUS);
  return (
    <CloudAir
      remote={{ deviceKey: masterDeviceKey, id, idType: 2 }}
      variant="transponder"
      isMatched={controlType === undefined ? undefined : sameId(controlType, CONTROL_MATCHED)}
      status={status}
      change={change}
    />
  );
}

/**
 * Control view of an air conditioner behind an IR blaster. If its remote has no codes yet, opens the list of brands.
 */
export function InfraredAirView({ navigator, data, cancelCallback }: ControlViewProps<VdeviceRecord>) {
  const isNew = sameId(data.controlType, CONTROL_NONE);
  const chooseBrand = useEffectEvent(() => {
    cancelCallback();
    openBrands(navigator, { rowData: data, rowType: REMOTE_CATEGORY_AIR });
  });
  useEffect(() => {
    if (isNew) chooseBrand();
  }, [isNew]);
  return isNew ? null : <KeptAir data={data} />;
}

/** Page for teaching the buttons of an air conditioner's remote. */
export function InfraredAirEditPage({ navigator, data }: PageProps & LearnInputs) {
  const closeToHomeTab = navigator.popToTop;
  return (
    <SettingsPage
      title={data.alias ?? ""}
      navigator={navigator}
      actionText={appText("完成")}
      onAction={closeToHomeTab}
      className="remotepage"
      {...useLeaveGuard(closeToHomeTab)}
    >
      <KeptAir data={data} />
    </SettingsPage>
  );
}
