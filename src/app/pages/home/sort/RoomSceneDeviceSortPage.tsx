import type { RoomContentEntry } from "#app/base/records";
import { toNumericId } from "#app/base/toNumericId";
import { UpdateRoomScenceDevSort } from "#app/communication/requests/SortRequests";
import type { PageProps } from "#app/navigation/screenRegistries";
import { ROOM_CONTENT_TYPES, toOrderEntry } from "#app/pages/home/card/homeLists";
import { appText, textInContext } from "#app/translation/appText";
import type { OrderItem } from "./OrderGrid";
import { OrderPage } from "./OrderPage";
import type { RoomOrderInputs } from "./openRoomOrder";

/** Returns an item's entry in the order of a room, in which the ids of channels are strings. */
function contentEntry(item: OrderItem): RoomContentEntry {
  const { type, keyword } = toOrderEntry(item, ROOM_CONTENT_TYPES);
  return { type, keyword: type === ROOM_CONTENT_TYPES.vdevice ? String(keyword) : keyword };
}

/** Page to sort the scenes and devices of a room. */
export const RoomSceneDeviceSortPage = ({
  currentSceneList = [],
  currentDeviceList = [],
  roomId,
  ...page
}: PageProps & RoomOrderInputs) => (
  <OrderPage
    {...page}
    title={appText("排序")}
    sceneTitle={appText("情景模式")}
    deviceTitle={textInContext("heading", "设备")}
    scenes={currentSceneList}
    devices={currentDeviceList}
    busyTitle={appText("加载中")}
    stay={1000}
    save={(items, ok, fail) =>
      UpdateRoomScenceDevSort({ commonList: items.map(contentEntry), roomId: toNumericId(roomId) }, ok, fail)
    }
  />
);
