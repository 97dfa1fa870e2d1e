import type { Navigator, Route } from "../../navigation/stack";
import { appText } from "../../translation/appText";
import { Overlay } from "../../widgets/Overlay";
import { Picture } from "../../widgets/Picture";
import { useBackKey } from "../../widgets/useAppEvent";

export interface AddMenuEntry {
  title: string;
  picture: string;
  page: Route;
}

const NEW_DEVICE = { sn: "", gatewayDeviceKey: "", roomId: "", roomName: "", isReplace: false };

/** What the home tab adds. */
export const HOME_ENTRIES: AddMenuEntry[] = [
  {
    title: "添加设备",
    picture: "common_device",
    page: { name: "ScanandInputPage", component: "ScanandInputPage", params: NEW_DEVICE },
  },
  {
    title: "添加房间",
    picture: "tabbar_device_unselect",
    page: { name: "AddRoomPages", component: "AddRoomPages", params: { isAddRoom: true } },
  },
  { title: "添加情景", picture: "common_use", page: { name: "SceneAddEdit", component: "SceneAddEdit" } },
];

interface AddMenuProps {
  entries: AddMenuEntry[];
  navigator: Navigator;
  close(): void;
}

/** Hangs from the add button of the title bar. */
export function AddMenu({ entries, navigator, close }: AddMenuProps) {
  useBackKey(() => {
    close();
    return true;
  });
  return (
    <Overlay dim="none" onGround={close}>
      <div className="popmenu" role="menu">
        {entries.map(({ title, picture, page }) => (
          <button
            type="button"
            role="menuitem"
            key={title}
            onClick={() => {
              close();
              navigator.push(page);
            }}
          >
            <Picture name={picture} />
            {appText(title)}
          </button>
        ))}
      </div>
    </Overlay>
  );
}
