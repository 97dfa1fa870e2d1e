import type { RoomRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { ANY_RECORD } from "#app/model/recordChanges";
import type { Navigator } from "#app/navigation/stack";
import { useModelEvents, useRecordRevision } from "#app/widgets/hooks/useModel";
import { usePress } from "#app/widgets/hooks/usePress";
import { RoomRow } from "#app/widgets/lists/RoomRow";
import { countDevices, type DeviceCount } from "./countDevices";
import { openRoom } from "./openRoom";
import { openRoomEditor } from "./openRoomEditor";

function Row({ room, count: { on, all }, navigator }: { room: RoomRecord; count: DeviceCount; navigator: Navigator }) {
  const press = usePress(
    () => openRoom(navigator, room),
    () => openRoomEditor(navigator, room),
  );
  return (
    <button type="button" className="r" {...press}>
      <RoomRow room={room}>
        <span className="cnt">
          {on > 0 ? <b>{on}</b> : on}/{all}
        </span>
      </RoomRow>
    </button>
  );
}

/** List of rooms, each with the number of devices that are on. */
export function RoomCounts({ navigator }: { navigator: Navigator }) {
  useModelEvents("room", "device", "vdeviceChange");
  useRecordRevision(ANY_RECORD);
  const counts = countDevices();
  return (
    <div className="roomlist">
      {[...AppData.roomMap].map(([roomId, room]) => (
        <Row key={roomId} room={room} count={counts.get(roomId) ?? { on: 0, all: 0 }} navigator={navigator} />
      ))}
    </div>
  );
}
