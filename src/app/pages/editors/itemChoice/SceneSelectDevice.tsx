import { useCallback, useState } from "react";
import { type SceneListItem, toPanelKeyItem, withSelection } from "#app/automation/editorItem";
import {
  getDispalyRoomArray,
  getDisplayDefenceArray,
  getDisplayDeviceArray,
  getDisplayIndoorArray,
} from "#app/automation/itemLists";
import { toastShow } from "#app/base/toast";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { ListPage } from "#app/widgets/frames/ListPage";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { ChooserList } from "#app/widgets/lists/ChooserList";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { DeviceFilterShowView } from "#app/widgets/lists/DeviceFilterShowView";
import { type ChooserSection, sectionsByRoom } from "#app/widgets/lists/sectionsByRoom";
import { type Item, ItemRow, isChosen } from "./ItemRow";
import type { ItemChoiceInputs } from "./openItemChoice";
import { openSceneChoice } from "./openSceneChoice";

/** Keys of the sections above the rooms. These sections have no button that selects all items. */
const SPECIAL_SECTIONS = ["zones", "indoor"];

/** Returns the list with these items selected or deselected. Items that were already selected keep their action. */
function choose<T extends Item>(list: readonly T[], items: readonly Item[], chosen: boolean): T[] {
  const targets = new Set(items);
  return list.map((item) => (targets.has(item) && isChosen(item) !== chosen ? withSelection(item, chosen) : item));
}

/** The page on which the user selects devices and zones for a scene, a zone's alarm or a panel's button. */
export function SceneSelectDevice({
  navigator,
  selectedDevice,
  selectedDefence,
  selectedIndoor,
  deviceType,
  gatewayDeviceKey,
  isShowScene = false,
  isContainType = false,
  getDeviceArray,
}: PageProps & ItemChoiceInputs) {
  const offer = (selected: readonly SceneListItem[]) => getDisplayDeviceArray(selected, deviceType, gatewayDeviceKey);
  const [devices, setDevices] = useState(() => offer(selectedDevice));
  const [zones, setZones] = useState(() => (selectedDefence ? getDisplayDefenceArray(selectedDefence) : []));
  const [indoor, setIndoor] = useState(() => (selectedIndoor ? getDisplayIndoorArray(selectedIndoor) : []));
  const changes = useModelEvents("device", "vdevice", "room", "defence");
  const [lastChanges, setLastChanges] = useState(changes);
  if (lastChanges !== changes) {
    setLastChanges(changes);
    setDevices(offer(devices));
    if (selectedDefence) setZones(getDisplayDefenceArray(zones));
    if (selectedIndoor) setIndoor(getDisplayIndoorArray(indoor));
  }

  const isForKey = deviceType === "touchControl";
  const save = () => {
    if (![...devices, ...zones, ...indoor].some(isChosen)) {
      return toastShow(appText(selectedIndoor || isForKey ? "请选择设备" : "选择设备"));
    }
    getDeviceArray(devices.filter(isChosen), zones.filter(isChosen), indoor.filter(isChosen));
    navigator.pop();
  };
  const { changed, page } = useEditorPage({
    navigator,
    text: appText("您将要退出此(选择设备)页面，是否保存对此页面的修改？"),
    save,
  });
  const set = useCallback(
    (items: readonly Item[], chosen: boolean) => {
      changed();
      setDevices((all) => choose(all, items, chosen));
      setZones((all) => choose(all, items, chosen));
      setIndoor((all) => choose(all, items, chosen));
    },
    [changed],
  );
  const row = useCallback((item: Item) => <ItemRow item={item} set={set} />, [set]);
  const selectAllButton = useCallback(
    ({ key, data }: ChooserSection<Item>) => {
      if (SPECIAL_SECTIONS.includes(key)) return null;
      const isAll = data.every(isChosen);
      return (
        <button type="button" onClick={() => set(data, !isAll)}>
          {appText(isAll ? "取消全部" : "选择全部")}
        </button>
      );
    },
    [set],
  );

  const copy = (items: SceneListItem[]) => {
    changed();
    const offered = offer(items);
    setDevices(isContainType ? offered.map((item) => (isChosen(item) ? toPanelKeyItem(item) : item)) : offered);
  };
  const rooms = getDispalyRoomArray(devices);
  const specialSections = [
    { key: "zones", roomName: appText("防区"), data: zones },
    { key: "indoor", roomName: appText("室内机"), data: indoor },
  ].filter(({ data }) => data.length > 0);
  return (
    <ListPage title={appText("选择设备")} {...page}>
      {isShowScene && (
        <div className="rows">
          <CommonCell_PTP
            title={appText("选择存在的情景模式")}
            rightImage="common_click_right"
            clickAction={() =>
              openSceneChoice(navigator, { sceneCallBack: copy, ...(isForKey && { gatewayDeviceKey }) })
            }
          />
        </div>
      )}
      <DeviceFilterShowView roomArray={rooms} deviceArray={devices}>
        {(items, isAll) => (
          <ChooserList<Item>
            sections={[...(isAll ? specialSections : []), ...sectionsByRoom<Item>(rooms, items)]}
            row={row}
            aside={selectAllButton}
            none={
              <NoneInfoView
                imageSource="home_none_device"
                info={appText(isAll ? "没有可支持设备" : "没有匹配的设备")}
              />
            }
          />
        )}
      </DeviceFilterShowView>
    </ListPage>
  );
}
