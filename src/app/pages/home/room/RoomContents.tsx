import type { Ref } from "react";
import type { RoomRecord } from "#app/base/records";
import { recordKey } from "#app/model/recordKey";
import { SceneBtn } from "#app/pages/editors/scene/SceneBtn";
import { openSceneEditor, tapScene } from "#app/pages/editors/scene/sceneTaps";
import { CardGrid, cardWidth } from "#app/pages/home/card/CardGrid";
import type { CardHost } from "#app/pages/home/card/cardTaps";
import { DeviceCard } from "#app/pages/home/card/DeviceCard";
import { roomDevices, roomScenes } from "#app/pages/home/card/homeLists";
import { appText, textInContext } from "#app/translation/appText";
import { useModelEvents } from "#app/widgets/hooks/useModel";

interface RoomContentsProps {
  ref: Ref<HTMLDivElement>;
  room: RoomRecord;
  /** The room was deleted. */
  isNoRoom: boolean;
  host: CardHost;
}

/** All scenes and cards of a room, in the order of the model. */
export function RoomContents({ ref, room, isNoRoom, host }: RoomContentsProps) {
  useModelEvents("room", "scene", "device", "vdeviceChange");
  const scenes = roomScenes(room);
  const devices = roomDevices(room);
  const width = cardWidth();
  const none = (text: string) => <p>{appText(isNoRoom ? "该房间已经被删除，请返回。" : text)}</p>;
  return (
    <div className="scroll" ref={ref}>
      <div className="contents">
        <h2 className="sect">{appText("情景模式").trim()}</h2>
        <div className="frosted scenes">
          {scenes.length === 0 && none("该房间没有任何情景模式")}
          {scenes.map((scene) => (
            <SceneBtn
              key={scene.sceneId}
              data={scene}
              clickScene={() => tapScene(scene, host)}
              longPressScene={() => openSceneEditor(host.navigator, scene)}
            />
          ))}
        </div>
        <h2 className="sect">{textInContext("heading", "设备").trim()}</h2>
        {devices.length === 0 && <div className="frosted scenes">{none("该房间没有任何设备")}</div>}
        <CardGrid width={width}>
          {devices.map((record) => {
            const key = recordKey(record);
            return <DeviceCard key={key} device={key} host={host} width={width} />;
          })}
        </CardGrid>
      </div>
    </div>
  );
}
