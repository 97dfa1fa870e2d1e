import type { ReactNode } from "react";
import type { RoomRecord } from "#app/base/records";
import { roomIcon } from "#app/picture/RoomSimplePicture";
import { Picture } from "../controls/Picture";
import "./RoomRow.css";

/** Icon and name of a room in a list, and `children` on the right. The parent needs the class "r". */
export function RoomRow({ room, children }: { room: RoomRecord; children?: ReactNode }) {
  const icon = roomIcon(room.imageId);
  return (
    <>
      <span className="ico">{icon && <Picture name={icon} />}</span>
      <span className="one">{room.roomName}</span>
      {children}
    </>
  );
}
