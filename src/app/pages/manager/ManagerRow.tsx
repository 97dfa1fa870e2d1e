import { memo } from "react";
import { cardFace, requireDeviceStateImage } from "../../catalogue/DataConvertCenter";
import { AppData } from "../../model/AppData";
import { isOffline } from "../../model/isOffline";
import { recordKey } from "../../model/recordKey";
import type { Navigator } from "../../navigation/stack";
import { appText } from "../../translation/appText";
import { useDevice } from "../../widgets/hooks/useModel";
import { ROW } from "../../widgets/lists/ChooserList";
import { CommonCell_PTP } from "../../widgets/lists/CommonCell_PTP";
import { openDeviceEditor } from "../device/openDeviceEditor";
import { doorStation, type ManagedRecord, type ManagerItem } from "./managerSections";

const look = { cHeight: ROW, rightImage: "common_click_right", showImageTitleLine: true } as const;

const wakeKeyOf = (record: ManagedRecord): string =>
  AppData.gatewayMap.has(record.deviceKey ?? "") ? `g:${record.deviceKey}` : recordKey(record);

function RecordRow({ record, navigator }: { record: ManagedRecord; navigator: Navigator }) {
  useDevice(wakeKeyOf(record));
  const { alias = "" } = record;
  const face = cardFace(record);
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

/** Repaints by its own record's changes alone. */
export const ManagerRow = memo(({ item, navigator }: { item: ManagerItem; navigator: Navigator }) =>
  "isOutDoor" in item ? <DoorStationRow navigator={navigator} /> : <RecordRow record={item} navigator={navigator} />,
);
