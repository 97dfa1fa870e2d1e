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
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useUnsavedChangesPrompt } from "#app/widgets/hooks/useUnsavedChangesPrompt";
import { ChooserList, ROW_HEIGHT } from "#app/widgets/lists/ChooserList";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { type ChooserSection, sectionsByRoom } from "#app/widgets/lists/sectionsByRoom";
import { InputSheet } from "./InputSheet";
import type { SensorChoice } from "./openSensorChoice";

const keyOf = ({ deviceModel }: SceneListItem): string => recordKey(deviceModel);
const hasRoom = ({ roomId }: SceneListItem): boolean => AppData.roomMap.has(String(roomId));

/**
 * Returns the sections of the list: first the indoor stations, each followed by its alarm inputs without a room, then
 * all other sensors by room.
 */
function sensorSections(): ChooserSection<SceneListItem>[] {
  const units = [...AppData.intercomMap.values()].filter(({ attachInfo }) => attachInfo?.defence.supportSensor);
  const sensors = getDisplayDeviceArray([], "securityLink");
  const others = sensors.filter((item) => !hasRoom(item));
  const ownedBy = (key: string) => others.filter(({ deviceKey }) => deviceKey === key);
  const data = [
    ...units.flatMap((unit) => [creatObjForDevice(unit), ...ownedBy(unit.deviceKey)]),
    ...others.filter(({ deviceKey }) => !AppData.intercomMap.has(deviceKey)),
  ];
  const inRooms = sensors.filter(hasRoom);
  return [
    ...(data.length > 0 ? [{ key: "units", data }] : []),
    ...sectionsByRoom(getDispalyRoomArray(inRooms), inRooms),
  ];
}

/** The page on which the user selects the sensors that trigger a zone's alarm. */
export function SecurityLinkTrigger({ navigator, selectDeviceList, getCondition }: PageProps & SensorChoice) {
  const [chosen, setChosen] = useState(selectDeviceList);
  const [asked, setAsked] = useState<SceneListItem>();
  useModelEvents("device", "vdevice", "room", "intercom");

  const leave = () => navigator.pop();
  const save = () => {
    getCondition([...chosen]);
    leave();
  };
  const { changed, guard, question } = useUnsavedChangesPrompt({
    text: appText("您将要退出此(添加条件)页面，是否保存对此页面的修改？"),
    save,
    leave,
    isSaving: false,
  });
  const change = (items: readonly SensorItem[]) => {
    setChosen(items);
    changed();
  };

  const keys = new Set(chosen.map(keyOf));
  const tap = (item: SceneListItem) => {
    const { defence } = item.deviceModel.attachInfo!;
    if (keys.has(keyOf(item))) change(chosen.filter((other) => keyOf(other) !== keyOf(item)));
    else if (defence.inputs) setAsked(item);
    else change([...chosen, { ...item, function: defence.sensorJsonDefault!(item) }]);
  };
  const inputs = asked?.deviceModel.attachInfo?.defence.inputs;
  return (
    <ListPage title={appText("添加条件")} navigator={navigator} act={save} {...guard}>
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
      {asked && inputs && (
        <InputSheet
          device={asked.deviceModel}
          inputs={inputs}
          okButton={(selectedChanelList) => {
            setAsked(undefined);
            if (existsInHome(asked)) change([...chosen, { ...asked, selectedChanelList }]);
          }}
          cancelButton={() => setAsked(undefined)}
        />
      )}
      {question}
    </ListPage>
  );
}
