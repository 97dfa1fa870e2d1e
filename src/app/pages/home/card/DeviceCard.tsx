import {
  cardContent,
  getDeviceOfflineText,
  iconStateOf,
  requireDeviceOnOffState,
  requireDeviceOnOffStateImage,
  stateKeyOf,
} from "#app/catalogue/DataConvertCenter";
import { isOffline } from "#app/model/isOffline";
import { findRecord } from "#app/model/recordKey";
import { roomNameOf } from "#app/model/roomName";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { useLastSeenValue } from "#app/widgets/hooks/useLastSeenValue";
import { useRecordRevision } from "#app/widgets/hooks/useModel";
import { CardCurrencyView } from "./CardCurrencyView";
import {
  type CardHost,
  editFromCard,
  isSwitchedByIconTap,
  isSwitchedByTap,
  openDevice,
  tapCard,
  tapPicture,
} from "./cardTaps";
import { meterCollectorOf } from "./homeLists";

interface DeviceCardProps {
  /** Key of the record. The record object itself may be replaced at any time. */
  device: string;
  host: CardHost;
  width: number;
  showRoom?: boolean;
}

/** Card of a device or virtual device. Subscribes to its own record, so that it re-renders alone. */
export function DeviceCard({ device, host, width, showRoom = false }: DeviceCardProps) {
  const record = findRecord(device);
  useRecordRevision(device);
  useRecordRevision(record ? stateKeyOf(record) : device);
  // A curtain motor may move a door or window: a double tap must not reverse it, so the state that the user saw counts.
  const targetState = useLastSeenValue(record?.attachInfo?.curtain && !requireDeviceOnOffState(record));
  if (!record) return null;
  return (
    <CardCurrencyView
      title={record.alias}
      isShowRoom={showRoom}
      roomName={roomNameOf(record) ?? ""}
      {...cardContent(record)}
      offlineText={getDeviceOfflineText(record)}
      compWidth={width}
      isSwitch={isSwitchedByIconTap(record, host)}
      isToggle={isSwitchedByTap(record)}
      leftClickAction={() => tapCard(record, host)}
      rightClickAction={() => tapPicture(record, host, targetState())}
      longPressAction={() => editFromCard(record, host)}
    >
      <PendingSpinner record={record} />
    </CardCurrencyView>
  );
}

/** Card of a meter that is read through a collector. */
export function MeterCard({ device, host, width }: DeviceCardProps) {
  const record = findRecord(device);
  const collector = record && meterCollectorOf(record);
  useRecordRevision(device);
  useRecordRevision(collector ? stateKeyOf(collector) : device);
  if (!record || !collector) return null;
  const open = () => openDevice(record, host);
  return (
    <CardCurrencyView
      title={record.alias}
      leftImage={requireDeviceOnOffStateImage(record)}
      look={iconStateOf(collector)}
      switchState={requireDeviceOnOffState(collector)}
      isOffLine={isOffline(collector)}
      offlineText={getDeviceOfflineText(collector)}
      compWidth={width}
      leftClickAction={open}
      rightClickAction={open}
      longPressAction={() => editFromCard(record, host)}
    />
  );
}
