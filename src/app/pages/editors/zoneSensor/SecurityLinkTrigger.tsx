import { useState } from "react";
import { creatObjForDevice, existsInHome, type SceneListItem } from "#app/automation/editorItem";
import { getDispalyRoomArray, getDisplayDeviceArray } from "#app/automation/itemLists";
import type { SensorItem } from "#app/automation/zoneSensors";
import { AppData } from "#app/model/AppData";
import { recordKey } from "#app/model/recordKey";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { ListPage } from "#app/widgets/frames/ListPage";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { ChooserList, ROW_HEIGHT } from "#app/widgets/lists/ChooserList";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { type ChooserSection, sectionsByRoom } from "#app/widgets/lists/sectionsByRoom";
import type { SensorChoiceInputs } from "./openSensorChoice";
import { SensorInputSheet } from "./SensorInputSheet";

const keyOf = ({ deviceModel }: SceneListItem): string => recordKey(deviceModel);
const hasRoom = ({ roomId }: SceneListItem): boolean => AppData.roomMap.has(String(roomId));

/**
 * Returns the sections of the list: first the indoor stations, each followed by its alarm inputs without a room, then
 * all other sensors by room.
 */
function sensorSections(): ChooserSection<SceneListItem>[] {
  const stations = [...AppData.intercomMap.values()].filter(({ attachInfo }) => attachInfo?.defence.supportSensor);
  const sensors = getDisplayDeviceArray([], "securityLink");
  const withoutRoom = sensors.filter((item) => !hasRoom(item));
  const ownedBy = (key: string) => withoutRoom.filter(({ deviceKey }) => deviceKey === key);
  const data = [
    ...stations.flatMap((station) => [creatObjForDevice(station), ...ownedBy(station.deviceKey)]),
    ...withoutRoom.filter(({ deviceKey }) => !AppData.intercomMap.has(deviceKey)),
  ];
  const inRooms = sensors.filter(hasRoom);
  return [
    ...(data.length > 0 ? [{ key: "units", data }] : []),
    ...sectionsByRoom(getDispalyRoomArray(inRooms), inRooms),
  ];
}

/** The page on which the user selects the sensors that trigger a zone's alarm. */
export function SecurityLinkTrigger({ navigator, selectDeviceList, getCondition }: PageProps & SensorChoiceInputs) {
  const [selected, setSelected] = useState(selectDeviceList);
  const [opened, setOpened] = useState<SceneListItem>();
  useModelEvents("device", "vdevice", "room", "intercom");

  const save = () => {
    getCondition([...selected]);
    navigator.pop();
  };
  const { changed, page } = useEditorPage({
    navigator,
    text: appText("您将要退出此(添加条件)页面，是否保存对此页面的修改？"),
    save,
  });
  const change = (items: readonly SensorItem[]) => {
    setSelected(items);
    changed();
  };

  const keys = new Set(selected.map(keyOf));
  const tap = (item: SceneListItem) => {
    const { defence } = item.deviceModel.attachInfo!;
    if (keys.has(keyOf(item))) change(selected.filter((other) => keyOf(other) !== keyOf(item)));
    else if (defence.inputs) setOpened(item);
    else change([...selected, { ...item, function: defence.sensorJsonDefault!(item) }]);
  };
  const inputs = opened?.deviceModel.attachInfo?.defence.inputs;
  return (
    <ListPage title={appText("添加条件")} {...page}>
      <ChooserList
        sections={sensorSections()}
        row={(item) => (
          <CommonCell_PTP
            cHeight={ROW_HEIGHT}
            showImageTitleLine
            leftImage={item.icon}
            leftLook="plain"
            title={item.name}
            isSelected={keys.has(keyOf(item))}
            clickAction={() => tap(item)}
          />
        )}
        none={<NoneInfoView imageSource="home_none_device" info={appText("没有可支持设备")} />}
      />
      {opened && inputs && (
        <SensorInputSheet
          device={opened.deviceModel}
          inputs={inputs}
          okButton={(selectedChanelList) => {
            setOpened(undefined);
            if (existsInHome(opened)) change([...selected, { ...opened, selectedChanelList }]);
          }}
          cancelButton={() => setOpened(undefined)}
        />
      )}
    </ListPage>
  );
}
