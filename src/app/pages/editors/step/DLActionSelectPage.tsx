import { useState } from "react";
import { type SceneListItem, withSelection } from "#app/automation/editorItem";
import { AppData } from "#app/model/AppData";
import { recordKey } from "#app/model/recordKey";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openSceneChoice } from "#app/pages/editors/itemChoice/openSceneChoice";
import { sceneIcon } from "#app/pages/editors/scene/SceneIcon";
import { appText } from "#app/translation/appText";
import { ListPage } from "#app/widgets/frames/ListPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { roomKey } from "#app/widgets/lists/meetFilterConditions";
import { RoomFilterBar } from "#app/widgets/lists/RoomFilterBar";
import { VirtualizedList } from "#app/widgets/lists/VirtualizedList";
import { DeviceRow, type DeviceRowHandlers } from "./DeviceRow";
import { openDelay } from "./openDelay";
import { openDeviceAction } from "./openDeviceAction";
import type { StepInputs } from "./openStep";
import { openZones } from "./openZones";
import { offeredDevices, type StepDraft, sceneOf, toStep, toStepDraft } from "./stepDraft";
import "./step.css";

interface PartRowProps {
  icon: string;
  title: string;
  /** The current value, or `undefined` if it isn't set. */
  value: string | undefined;
  open(): void;
}

/** A row that opens the page for one part of the step. */
const PartRow = ({ icon, title, value, open }: PartRowProps) => (
  <CommonCell_PTP
    leftImage={icon}
    leftLook="plain"
    leftImageStyle={{ width: 30, height: 30 }}
    titleStyle={{ marginLeft: 12 }}
    title={appText(title)}
    value={value}
    {...(value ? { isSelected: true } : { rightImage: "common_click_right" })}
    clickAction={open}
  />
);

type Line = "scene" | "devices" | "none" | SceneListItem;
const isHeading = (line: Line): boolean => line === "devices";
const heightOf = (line: Line): number => (typeof line === "string" ? 50 : 60);

/** Returns the draft without deleted items, and with devices that were added to the home since. */
const refreshed = ({ zones, devices, ...rest }: StepDraft): StepDraft => ({
  ...rest,
  zones: zones.filter(({ defenceId }) => AppData.defenceMap.has(String(defenceId))),
  devices: offeredDevices(devices.filter((item) => item.function)),
});

const serialize = (draft: StepDraft): string => JSON.stringify(toStep(draft));

/** The page for one step of a linkage: what the linkage does at the same time. The caller gets the complete step. */
export function DLActionSelectPage({ navigator, step = [], reloadAction }: PageProps & StepInputs) {
  const [opened, setOpened] = useState(() => toStepDraft(step));
  const [draft, setDraft] = useState(opened);
  const [room, setRoom] = useState<string>();
  const change = (part: Partial<StepDraft>) => setDraft((now) => ({ ...now, ...part }));
  const changes = useModelEvents("device", "vdevice", "room", "scene", "defence");
  const [lastChanges, setLastChanges] = useState(changes);
  if (lastChanges !== changes) {
    setLastChanges(changes);
    setOpened(refreshed);
    setDraft(refreshed);
  }

  const [handlers] = useState<DeviceRowHandlers>(() => {
    const put = (previous: SceneListItem) => (item: SceneListItem) =>
      setDraft((now) => {
        // A change of the home replaces the items, so find the device by its key.
        const key = recordKey(previous.deviceModel);
        const same = now.devices.find((other) => recordKey(other.deviceModel) === key);
        const old = now.devices.includes(previous) ? previous : same;
        return { ...now, devices: now.devices.map((other) => (other === old ? item : other)) };
      });
    return {
      open: (device) => openDeviceAction(navigator, { device, saveButton: put(device) }),
      drop: (device) => put(device)(withSelection(device, false)),
    };
  });

  const { delay, zones, sceneId, devices } = draft;
  const scene = sceneOf(draft);
  const armed = zones.filter((zone) => zone.function);
  const hasActions = devices.some((item) => item.function);
  const shown = devices.filter(({ roomId }) => room === undefined || roomKey(roomId) === room);
  const lines: Line[] = [
    ...(scene || !hasActions ? ["scene" as const] : []),
    ...(!scene || hasActions ? ["devices" as const, ...(shown.length > 0 ? shown : ["none" as const])] : []),
  ];
  const row = (line: Line) => {
    if (line === "devices") return <h2 className="cap">{appText("启动设备")}</h2>;
    if (line === "none") return <p className="row gone">{appText("没有可支持设备")}</p>;
    if (line !== "scene") return <DeviceRow item={line} handlers={handlers} />;
    const choose = () =>
      openSceneChoice(navigator, {
        isNeedId: true,
        selectedId: sceneId,
        roomId: room ?? "",
        sceneCallBack: (chosen) => change({ sceneId: chosen }),
      });
    return <PartRow icon={sceneIcon(scene?.imageId)} title="执行某个情景模式" value={scene?.alias} open={choose} />;
  };
  const save = () => {
    reloadAction(toStep(draft));
    navigator.pop();
  };
  const { page } = useEditorPage({ navigator, isChanged: serialize(draft) !== serialize(opened), save });
  return (
    <ListPage title={appText("选择结果")} className="onestep" {...page}>
      <div className="rows">
        <PartRow
          icon="timer"
          title="延时"
          value={delay > 0 ? `${delay}s` : undefined}
          open={() => openDelay(navigator, { time: delay, reloadAction: (seconds) => change({ delay: seconds }) })}
        />
        <PartRow
          icon="side_defence"
          title="执行安防联动"
          value={armed.map(({ name }) => name).join(",")}
          open={() =>
            openZones(navigator, { defenceList: zones, defenceCallBack: (chosen) => change({ zones: chosen }) })
          }
        />
      </div>
      <RoomFilterBar room={room} changeShowDevice={setRoom} />
      <VirtualizedList items={lines} heightOf={heightOf} row={row} isHeading={isHeading} />
    </ListPage>
  );
}
