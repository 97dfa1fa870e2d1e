import type { Navigator, Route } from "../../navigation/stack";
import { appText } from "../../translation/appText";
import { Overlay } from "../../widgets/Overlay";
import { useBackKey } from "../../widgets/useAppEvent";

export interface AddMenuEntry {
  title: string;
  page: Route;
}

const NEW_DEVICE = { sn: "", gatewayDeviceKey: "", roomId: "", roomName: "", isReplace: false };

/** What the home tab adds. */
export const HOME_ENTRIES: AddMenuEntry[] = [
  { title: "添加设备", page: { name: "ScanandInputPage", component: "ScanandInputPage", params: NEW_DEVICE } },
  { title: "添加房间", page: { name: "AddRoomPages", component: "AddRoomPages", params: { isAddRoom: true } } },
  { title: "添加情景", page: { name: "SceneAddEdit", component: "SceneAddEdit" } },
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
        {entries.map(({ title, page }) => (
          <button
            type="button"
            role="menuitem"
            key={title}
            onClick={() => {
              close();
              navigator.push({ ...page });
            }}
          >
            {appText(title)}
          </button>
        ))}
      </div>
    </Overlay>
  );
}
