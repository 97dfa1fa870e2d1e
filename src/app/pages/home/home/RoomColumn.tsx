import type { CSSProperties, Ref } from "react";
import type { RoomRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import type { Navigator } from "#app/navigation/stack";
import { measureName } from "#app/pages/home/card/measureName";
import { openRoomEditor } from "#app/pages/home/room/openRoomEditor";
import { RoomSimpleFocusPicture, RoomSimplePicture, roomIcon } from "#app/picture/RoomSimplePicture";
import { fullHeight } from "#app/platform/phone";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useIsSettled } from "#app/widgets/hooks/useIsSettled";
import { usePress } from "#app/widgets/hooks/usePress";

/** Minimum height of an entry (px). The stylesheet has the same value. */
const MIN_ENTRY_HEIGHT = 56;

interface EntryProps {
  name: string;
  picture: string | undefined;
  isSelected: boolean;
  tap(): void;
  longPress?(): void;
}

function Entry({ name, picture, isSelected, tap, longPress }: EntryProps) {
  return (
    <button type="button" className={isSelected ? "sel" : ""} aria-pressed={isSelected} {...usePress(tap, longPress)}>
      {picture && <Picture name={picture} isGround />}
      <span className="one" style={{ "--width": measureName(name) } as CSSProperties}>
        {name}
      </span>
    </button>
  );
}

interface RoomColumnProps {
  ref: Ref<HTMLElement>;
  navigator: Navigator;
  /** The selected room, `undefined` for the favorites. */
  selected: RoomRecord | undefined;
  choose(room: RoomRecord | undefined): void;
}

/** Column at the left edge, above the list, to select the favorites or a room. */
export function RoomColumn({ ref, navigator, selected, choose }: RoomColumnProps) {
  const isSettled = useIsSettled();
  const rooms = [...AppData.roomMap.values()];
  const longest = Math.max(1, ...rooms.map(({ roomName }) => measureName(roomName ?? "")));
  return (
    <nav
      className="frosted column"
      aria-label={appText("房间")}
      ref={ref}
      style={{ "--longest": longest } as CSSProperties}
    >
      <div>
        <Entry
          name={appText("常用")}
          picture={selected ? "common_use" : "common_use_focus"}
          isSelected={!selected}
          tap={() => choose(undefined)}
        />
        {rooms.slice(0, isSettled ? rooms.length : Math.ceil(fullHeight() / MIN_ENTRY_HEIGHT)).map((room) => (
          <Entry
            key={room.roomId}
            name={room.roomName ?? ""}
            picture={roomIcon(room.imageId, room === selected ? RoomSimpleFocusPicture : RoomSimplePicture)}
            isSelected={room === selected}
            tap={() => choose(room)}
            longPress={() => openRoomEditor(navigator, room)}
          />
        ))}
      </div>
      <button
        type="button"
        className="foot"
        aria-label={appText("房间管理")}
        onClick={() => navigator.push({ name: "RoomSortPage", component: "RoomSortPage" })}
      >
        <Picture name="room_setting" isGround />
      </button>
    </nav>
  );
}
