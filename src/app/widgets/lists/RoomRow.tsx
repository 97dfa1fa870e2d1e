import type { ReactNode } from "react";
import type { RoomRecord } from "#app/base/records";
import { roomIcon } from "#app/picture/RoomSimplePicture";
import { Picture } from "../controls/Picture";
import "./RoomRow.css";

/** A room as lists show it; `children` stand at the right. The row that holds it has the class "r". */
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
