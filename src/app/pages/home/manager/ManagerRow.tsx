import { memo } from "react";
import { cardContent, requireDeviceStateImage } from "#app/catalogue/DataConvertCenter";
import { AppData } from "#app/model/AppData";
import { isOffline } from "#app/model/isOffline";
import { recordKey } from "#app/model/recordKey";
import type { Navigator } from "#app/navigation/stack";
import { openDeviceEditor } from "#app/pages/device/openDeviceEditor";
import { appText } from "#app/translation/appText";
import { useRecordRevision } from "#app/widgets/hooks/useModel";
import { ROW_HEIGHT } from "#app/widgets/lists/ChooserList";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { doorStation, type ManagedRecord, type ManagerItem } from "./managerSections";

const ROW_STYLE = { cHeight: ROW_HEIGHT, rightImage: "common_click_right", showImageTitleLine: true } as const;

const revisionKeyOf = (record: ManagedRecord): string =>
  AppData.gatewayMap.has(record.deviceKey ?? "") ? `g:${record.deviceKey}` : recordKey(record);

function RecordRow({ record, navigator }: { record: ManagedRecord; navigator: Navigator }) {
  useRecordRevision(revisionKeyOf(record));
  const { alias = "" } = record;
  const content = cardContent(record);
  const isUnavailable = content.look !== "alarm" && (isOffline(record, "offline") || isOffline(record));
  return (
    <CommonCell_PTP
      {...ROW_STYLE}
      leftImage={requireDeviceStateImage(record)}
      leftLook={isUnavailable ? "offline" : content.look}
      showsState
      title={alias}
      description={isUnavailable ? appText("离线") : content.cardState?.replaceAll("|", appText("，"))}
      isOffLine={isUnavailable}
      clickAction={() => openDeviceEditor(navigator, record)}
    />
  );
}

function DoorStationRow({ navigator }: { navigator: Navigator }) {
  const name = appText(doorStation.alias);
  return (
    <CommonCell_PTP
      {...ROW_STYLE}
      leftImage="d_outdoor"
      title={name}
      isOffLine
      clickAction={() => navigator.push({ name, component: "DoorStationMonitorPage" })}
    />
  );
}

/** Re-renders only when its own record changes. */
export const ManagerRow = memo(({ item, navigator }: { item: ManagerItem; navigator: Navigator }) =>
  "isOutDoor" in item ? <DoorStationRow navigator={navigator} /> : <RecordRow record={item} navigator={navigator} />,
);
