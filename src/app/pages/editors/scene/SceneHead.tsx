import { useState } from "react";
import { IconNameHeader } from "#app/automation/IconNameHeader";
import { AppData } from "#app/model/AppData";
import type { Navigator } from "#app/navigation/stack";
import { openTimingList } from "#app/pages/editors/timing/openTimingList";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { Toggle } from "#app/widgets/controls/Toggle";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { SettingRow } from "#app/widgets/lists/SettingRow";
import { openScenePictures } from "./openScenePictures";
import { SceneIconNum, SceneIconSortNum, sceneIcon } from "./SceneIcon";
import { type SceneDraft, selectedRoomOf } from "./sceneDraft";
import "./scene.css";

interface SceneHeadProps {
  draft: SceneDraft;
  edit(values: Partial<SceneDraft>): void;
  navigator: Navigator;
}

function RoomRow({ draft, edit }: Omit<SceneHeadProps, "navigator">) {
  const [isChoosing, setChoosing] = useState(false);
  useModelEvents("room");
  const selected = selectedRoomOf(draft);
  if (!selected) return null;
  const close = () => setChoosing(false);
  const label = appText("所属房间");
  const rooms = Array.from(AppData.roomMap.values(), (room) => ({
    title: room.roomName ?? "",
    roomId: room.roomId,
    isSelected: room === selected,
  }));
  return (
    <div className="row">
      <span className="one">{label}</span>
      {draft.isInRoom && (
        <button type="button" className="choice hit" onClick={() => setChoosing(true)}>
          <span className="one">{selected.roomName}</span>
          <Picture name="common_down" className="go" />
        </button>
      )}
      <Toggle label={label} isOn={draft.isInRoom} onFlip={() => edit({ isInRoom: !draft.isInRoom })} />
      <BottomSelectedModal
        isShow={isChoosing}
        title={label}
        dataList={rooms}
        translate={String}
        clickAction={({ roomId }) => {
          close();
          edit({ roomId });
        }}
        cancelAction={close}
      />
    </div>
  );
}

/** The settings of a scene: icon, name, room, whether it is a favorite, and its timers. */
export function SceneHead({ draft, edit, navigator }: SceneHeadProps) {
  const { alias, imageId, timers } = draft;
  const choosePicture = () =>
    openScenePictures(navigator, {
      imageId: SceneIconNum[Number(imageId)] ?? 1,
      getImageId: (index) => edit({ imageId: SceneIconSortNum[index]! }),
    });
  const openTimers = () =>
    openTimingList(navigator, {
      timingArray: timers,
      type: "scene",
      getTriggerArray: (list) => edit({ timers: list }),
    });
  return (
    <>
      <IconNameHeader
        picture={sceneIcon(imageId)}
        choosePicture={choosePicture}
        name={alias}
        placeholder={appText("输入名称")}
        rename={(typed) => edit({ alias: typed })}
      />
      <div className="rows">
        <RoomRow draft={draft} edit={edit} />
        <SettingRow
          setting={{ label: appText("设为常用"), key: "commonFlag", toggleValues: [1, 2] }}
          isSub={false}
          values={draft}
          change={edit}
        />
        <SettingRow setting={{ label: appText("定时"), open: openTimers }} isSub={false} values={draft} change={edit} />
      </div>
    </>
  );
}
