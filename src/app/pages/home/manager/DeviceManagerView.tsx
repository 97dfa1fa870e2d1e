import { useCallback, useMemo, useState } from "react";
import { TYPE_GROUP_FILTER_ARRAY_DEVICE_MANAGER } from "#app/catalogue/DataConvertCenter";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openAddDevice } from "#app/pages/adding/form/openAddDevice";
import { openRoomEditor } from "#app/pages/home/room/openRoomEditor";
import { appText } from "#app/translation/appText";
import { AddMenu } from "#app/widgets/dialogs/AddMenu";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useDeviceFilter } from "#app/widgets/hooks/useDeviceFilter";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { ChooserList } from "#app/widgets/lists/ChooserList";
import { DeviceFilterBar } from "#app/widgets/lists/DeviceFilterBar";
import { ManagerRow } from "./ManagerRow";
import { type ManagerItem, managerSections } from "./managerSections";

/** List of all devices of the house, to open their editors. */
export function DeviceManagerView({ navigator, route }: PageProps) {
  const [isMenuOpen, setMenuOpen] = useState(false);
  const changes = useModelEvents("device", "room", "intercom");
  const hasDevices = AppData.deviceMap.size > 0;
  const { filter, choose } = useDeviceFilter(hasDevices);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the sections are read from the model, and `changes` grows when it changes
  const sections = useMemo(() => managerSections(filter), [filter, changes]);
  const row = useCallback((item: ManagerItem) => <ManagerRow item={item} navigator={navigator} />, [navigator]);
  const entries = [
    { title: "添加设备", picture: "common_device", choose: () => openAddDevice(navigator) },
    { title: "添加房间", picture: "tabbar_device_unselect", choose: () => openRoomEditor(navigator) },
  ];
  return (
    <div className="settings">
      <TitleView
        title={route.name}
        navigator={navigator}
        isShowMenu={false}
        isShowRightBtn
        isWordRightBtn={false}
        RightImagePadding={23}
        rightAddButtonAction={() => setMenuOpen(true)}
      />
      {hasDevices && (
        <DeviceFilterBar
          filter={filter}
          choose={choose}
          groups={TYPE_GROUP_FILTER_ARRAY_DEVICE_MANAGER}
          groupInset={0.17}
        />
      )}
      <ChooserList
        key={JSON.stringify(filter)}
        sections={sections}
        row={row}
        none={<NoneInfoView imageSource="home_none_device" info={appText("没有匹配的设备")} />}
      />
      {isMenuOpen && <AddMenu entries={entries} close={() => setMenuOpen(false)} />}
    </div>
  );
}
