import { useRef, useState } from "react";
import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { isCloudLogin } from "#app/base/flags";
import type { HomeRecord, SceneRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import type { Fail } from "#app/communication/rest/Fetch";
import { roomSortAction } from "#app/communication/sync/SortOrderSync";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useRequest } from "#app/widgets/hooks/useRequest";
import type { OrderGridHandle, OrderItem } from "./OrderGrid";
import { OrderSection } from "./OrderSection";
import "./sort.css";

interface OrderPageProps {
  navigator: Navigator;
  title: string;
  sceneTitle: string;
  deviceTitle: string;
  scenes: SceneRecord[];
  devices: HomeRecord[];
  busyTitle: string;
  /** How long the page stays after a save (ms), so that the pages below already have the new order. */
  stay: number;
  /** Called with the scenes, then the devices, each in the user's order. */
  save(items: OrderItem[], ok: () => void, fail: Fail): void;
}

/** Page to sort scenes and devices by dragging, each in a separate grid. */
export function OrderPage({ navigator, title, scenes, devices, busyTitle, stay, save, ...names }: OrderPageProps) {
  const sceneGrid = useRef<OrderGridHandle>(null);
  const deviceGrid = useRef<OrderGridHandle>(null);
  const [areScenesMoved, setScenesMoved] = useState(false);
  const [areDevicesMoved, setDevicesMoved] = useState(false);
  const { sendRequest, ...request } = useRequest();

  const _saveRoomList = () => {
    const items = [sceneGrid, deviceGrid].flatMap(({ current }) => current?.getSortedDataSource() ?? []);
    if (items.length === 0) {
      toastShow(appText("还没有创建情景模式"));
      return;
    }
    sendRequest({
      title: busyTitle,
      send(ok, fail) {
        const saved = () => {
          roomSortAction();
          setTimeout(ok, stay, {});
        };
        save(items, saved, fail);
      },
      done: () => navigator.pop(),
    });
  };
  const { page } = useEditorPage({
    navigator,
    isChanged: areScenesMoved || areDevicesMoved,
    save: _saveRoomList,
    request,
  });
  return (
    <SettingsPage title={title} className="order" {...page}>
      <EditableWhenReady isReady={isCloudLogin()}>
        {scenes.length > 0 && (
          <OrderSection ref={sceneGrid} title={names.sceneTitle} dataSource={scenes} reorder={setScenesMoved} />
        )}
        {devices.length > 0 && (
          <OrderSection
            ref={deviceGrid}
            title={names.deviceTitle}
            dataSource={devices}
            isDevice
            reorder={setDevicesMoved}
          />
        )}
      </EditableWhenReady>
    </SettingsPage>
  );
}
