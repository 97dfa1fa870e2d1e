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

const look = { cHeight: ROW_HEIGHT, rightImage: "common_click_right", showImageTitleLine: true } as const;

const wakeKeyOf = (record: ManagedRecord): string =>
  AppData.gatewayMap.has(record.deviceKey ?? "") ? `g:${record.deviceKey}` : recordKey(record);

function RecordRow({ record, navigator }: { record: ManagedRecord; navigator: Navigator }) {
  useRecordRevision(wakeKeyOf(record));
  const { alias = "" } = record;
  const face = cardContent(record);
  const isGone = face.look !== "alarm" && (isOffline(record, "offline") || isOffline(record));
  return (
    <CommonCell_PTP
      {...look}
      leftImage={requireDeviceStateImage(record)}
      leftLook={isGone ? "offline" : face.look}
      showsState
      title={alias}
      description={isGone ? appText("离线") : face.cardState?.replaceAll("|", appText("，"))}
      isOffLine={isGone}
      clickAction={() => openDeviceEditor(navigator, record)}
    />
  );
}

function DoorStationRow({ navigator }: { navigator: Navigator }) {
  const name = appText(doorStation.alias);
  return (
    <CommonCell_PTP
      {...look}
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
