import { useState } from "react";
import type { GroupFilterEntry } from "#app/catalogue/GroupFilter";
import { PopSize } from "#app/look/GlobalStyles";
import { appText } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import { AlertView } from "../dialogs/AlertView";
import { DeviceFilterModal } from "./DeviceFilterModal";
import { type DeviceFilter, roomKey } from "./meetFilterConditions";
import type { ChooserRoom } from "./sectionsByRoom";
import "./DeviceFilterBar.css";

interface DeviceFilterBarProps {
  filter: DeviceFilter;
  choose(filter: DeviceFilter): void;
  /** The options to select from. If omitted, their button isn't shown. */
  groups?: readonly GroupFilterEntry[];
  rooms?: readonly ChooserRoom[];
  hasNames?: boolean;
  /** Left padding of the group names, as a fraction of the window width. */
  groupInset?: number;
}

const INSET = 0.09;
const NAME_LIMIT = 28;

/** The bar above a list of devices that filters it: each button opens the options of one filter. */
export function DeviceFilterBar({
  filter,
  choose,
  groups,
  rooms,
  hasNames = true,
  groupInset = INSET,
}: DeviceFilterBarProps) {
  const [open, setOpen] = useState<"type" | "room" | "name">();
  const [top, setTop] = useState(0);
  const close = () => setOpen(undefined);

  const { filterDeviceType, filterDeviceRoom, filterDeviceName } = filter;
  const groupNames = groups?.map(({ groupFilterName }) => groupFilterName) ?? [];
  const group = groups?.findIndex(({ groupFilterType }) => groupFilterType === filterDeviceType) ?? 0;
  const roomKeys = [undefined, ...(rooms ?? []).map(({ roomId }) => roomKey(roomId))];
  const roomNames = [appText("全部房间"), ...(rooms ?? []).map(({ roomName = "" }) => roomName)];
  const room = roomKeys.indexOf(filterDeviceRoom);
  const buttons = [
    ...(groups ? [{ opens: "type", label: groupNames[group] } as const] : []),
    ...(rooms ? [{ opens: "room", label: roomNames[room] } as const] : []),
    ...(hasNames ? [{ opens: "name", label: filterDeviceName || appText("全部名称") } as const] : []),
  ];
  // Measures the position now, because the bar may have been scrolled with its page.
  const openFilter = (opens: typeof open, bar: Element) => {
    const screenTop = bar.closest(".screen")?.getBoundingClientRect().top ?? 0;
    setTop(bar.getBoundingClientRect().bottom - screenTop);
    setOpen(opens);
  };
  return (
    <div className="filterbar">
      {buttons.map(({ opens, label }) => (
        <button
          type="button"
          key={opens}
          aria-haspopup
          onClick={({ currentTarget }) => openFilter(opens, currentTarget.parentElement!)}
        >
          <span className="one">{label}</span>
          <Picture name="common_down" size={15} />
        </button>
      ))}
      {open === "type" && (
        <DeviceFilterModal
          top={top}
          dataList={groupNames}
          direction="row"
          leftPadding={groupInset * PopSize.width}
          selectedIndex={group}
          onItemClick={(index) => choose({ ...filter, filterDeviceType: groups![index]!.groupFilterType })}
          close={close}
        />
      )}
      {open === "room" && (
        <DeviceFilterModal
          top={top}
          dataList={roomNames}
          leftPadding={INSET * PopSize.width}
          selectedIndex={room}
          onItemClick={(index) => choose({ ...filter, filterDeviceRoom: roomKeys[index] })}
          close={close}
        />
      )}
      {open === "name" && (
        <AlertView
          visible
          title={appText("匹配名称")}
          titleOfTextinputList={[""]}
          textValueArray={[filterDeviceName]}
          placeholderArray={[appText("全部名称")]}
          maxLengthArray={[NAME_LIMIT]}
          isNullable
          okButtonAction={([text = ""]) => {
            close();
            choose({ ...filter, filterDeviceName: text });
          }}
          cancleButtonAction={close}
        />
      )}
    </div>
  );
}
