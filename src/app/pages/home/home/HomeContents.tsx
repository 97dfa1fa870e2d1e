import { isCloudLogin } from "#app/base/flags";
import type { HomeRecord, MeterRecord, RoomRecord, SceneRecord } from "#app/base/records";
import { GlobalStyles } from "#app/look/GlobalStyles";
import { recordKey } from "#app/model/recordKey";
import type { Navigator } from "#app/navigation/stack";
import { HomeSceneBtn } from "#app/pages/editors/scene/SceneBtn";
import { openAllScenes, openSceneEditor, tapScene } from "#app/pages/editors/scene/sceneTaps";
import { CardCurrencyView } from "#app/pages/home/card/CardCurrencyView";
import { CardGrid } from "#app/pages/home/card/CardGrid";
import type { CardHost } from "#app/pages/home/card/cardTaps";
import { DeviceCard, MeterCard } from "#app/pages/home/card/DeviceCard";
import {
  favoriteDevices,
  favoriteScenes,
  firstRoomScenes,
  meterCollectorOf,
  roomDevices,
  roomlessScenes,
  roomMeters,
} from "#app/pages/home/card/homeLists";
import { openRoomOrder } from "#app/pages/home/sort/openRoomOrder";
import { windowSize } from "#app/platform/phone";
import { appText, textInContext } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { EmptyRoom } from "./EmptyRoom";

/** Maximum number of scenes above the cards. */
const SCENES = 8;
/** Height of a section's heading (px). */
const HEADING = 30;

interface Contents {
  scenes: SceneRecord[];
  /** Whether there is a scene section, even if it only says that no scene is a favorite. */
  showsScenes: boolean;
  sceneTitle: string;
  devices: HomeRecord[];
  meters: MeterRecord[];
  deviceTitle: string;
  sort(navigator: Navigator): void;
}

function favourites(): Contents {
  const scenes = favoriteScenes(SCENES);
  return {
    scenes,
    showsScenes: scenes.length > 0 || roomlessScenes().length > 0,
    sceneTitle: appText("常用情景"),
    devices: favoriteDevices({ withMeters: true }),
    meters: [],
    deviceTitle: appText("常用设备"),
    sort: (navigator) => navigator.push({ name: "CommonSceneSortPage", component: "CommonSceneSortPage" }),
  };
}

function contentsOf(room: RoomRecord): Contents {
  const name = room.roomName ?? "";
  const scenes = firstRoomScenes(room, SCENES);
  const devices = roomDevices(room, { ordered: true });
  const shown = { currentSceneList: scenes, currentDeviceList: devices, roomId: room.roomId };
  return {
    scenes,
    showsScenes: scenes.length > 0,
    sceneTitle: name + textInContext("room", "情景模式"),
    devices,
    meters: roomMeters(room),
    deviceTitle: name + textInContext("room", "设备"),
    sort: (navigator) => openRoomOrder(navigator, shown),
  };
}

interface HomeContentsProps {
  /** `undefined` for the favorites. */
  room: RoomRecord | undefined;
  host: CardHost;
  windowWidth: number;
}

/** The scenes and cards of a room, or of the favorites. */
export function HomeContents({ room, host, windowWidth }: HomeContentsProps) {
  // "vdeviceChange" instead of "vdevice": the channels of a new panel are loaded without a notice.
  useModelEvents("room", "scene", "device", "vdeviceChange");
  const { scenes, showsScenes, devices, meters, ...texts } = room ? contentsOf(room) : favourites();
  const { navigator } = host;
  if (!showsScenes && devices.length === 0) return <EmptyRoom room={room} navigator={navigator} />;
  const width = ((6 / 7) * windowWidth - 10) / 2 - 6;
  // Minimum height of the title bar, weather and scenes. The stylesheets have the exact sizes.
  const weather = isCloudLogin() ? windowSize().height / 7.5 : 0;
  const tiles = showsScenes ? HEADING + Math.ceil(scenes.length / 4) * (width / 2 - 5) : 0;
  const top = GlobalStyles.simpleTitleViewHeight + weather + tiles + HEADING;
  const sort = () => texts.sort(navigator);
  const cards = [...devices, ...meters].flatMap((record) => {
    const key = recordKey(record);
    if (!key.startsWith("m:")) return <DeviceCard key={key} device={key} host={host} width={width} showRoom={!room} />;
    return meterCollectorOf(record) ? <MeterCard key={key} device={key} host={host} width={width} /> : [];
  });
  if (devices.length > 0) {
    cards.push(
      <CardCurrencyView
        key="sort"
        isSetting
        isOffLine
        title={appText("排序")}
        leftImage="d_use_manager"
        look="off"
        compWidth={width}
        leftClickAction={sort}
        rightClickAction={sort}
      />,
    );
  }
  return (
    <>
      {showsScenes && (
        <>
          <div className="sect">
            <span className="one" role="heading" aria-level={2}>
              {texts.sceneTitle}
            </span>
            <button type="button" className="all hit" onClick={() => openAllScenes(navigator)}>
              {appText("全部")}
              <Picture name="common_click_right" />
            </button>
          </div>
          <div className="frosted scenes">
            {scenes.length === 0 && <p>{appText("无常用情景模式")}</p>}
            {scenes.map((scene) => (
              <HomeSceneBtn
                key={scene.sceneId}
                data={scene}
                clickScene={() => tapScene(scene, host)}
                longPressScene={() => openSceneEditor(navigator, scene)}
              />
            ))}
          </div>
        </>
      )}
      {devices.length > 0 && (
        <div className="sect">
          <span className="one" role="heading" aria-level={2}>
            {texts.deviceTitle}
          </span>
        </div>
      )}
      <CardGrid width={width} top={top}>
        {cards}
      </CardGrid>
    </>
  );
}
