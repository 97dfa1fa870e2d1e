import { type ReactNode, useEffect, useRef, useState } from "react";
import { EditableWhenReady } from "#app/automation/EditableWhenReady";
import { isCloudLogin } from "#app/base/flags";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { RetryView } from "#app/widgets/frames/RetryView";
import { useDeviceConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import type { VirtualRows } from "./useVirtualRows";
import { VirtualConfigCell } from "./VirtualConfigCell";
import type { VirtualConfigRow } from "./VirtualConfigRow";
import type { VirtualDeviceStorage } from "./virtualDeviceStorage";
import "./vdevice.css";

interface VirtualListProps extends Pick<SettingsViewProps, "navigator" | "onFocusAction"> {
  deviceKey: string;
  keeping: VirtualDeviceStorage;
  list: VirtualRows;
  /** Called when the user taps the first row. `undefined` while none can be added. */
  add?(): void;
  /** Text of the first row. */
  addText?: string;
  isFull?: boolean;
  /** Shown instead of the list, which is saved nevertheless. */
  standIn?: ReactNode;
}

/** The virtual devices of a master, edited in place and saved together. */
export function VirtualDeviceList({
  deviceKey,
  keeping,
  list,
  add,
  addText = appText("点击添加关联设备"),
  isFull = !add,
  standIn,
  ...cell
}: VirtualListProps) {
  const { rows, failure, load, join, changed } = list;
  const { title, deviceType, addition, deletion } = keeping;
  const { sendRequest, loadingOverlay } = useRequest();
  const [toDelete, setToDelete] = useState<VirtualConfigRow>();
  const cancelDeletion = () => setToDelete(undefined);
  const wasShown = useRef(false);
  useEffect(() => {
    wasShown.current = rows !== undefined;
  });

  useDeviceConfigSave({
    title,
    okToast: appText("保存成功"),
    check: () => (rows?.some(({ alias }) => !alias) ? appText("名称不能为空") : undefined),
    run: (ok, fail) => join((joined) => keeping.save(deviceKey, joined, ok, fail), fail),
  });

  const remove = (row: VirtualConfigRow) => {
    const index = rows!.indexOf(row);
    if (index >= 0) rows!.splice(index, 1);
    changed();
  };
  const removeFromCloud = (row: VirtualConfigRow) => {
    cancelDeletion();
    const { delay, okToast, send } = deletion!;
    sendRequest({
      title,
      delay,
      okToast,
      send: (ok, fail) => send(deviceKey, row, ok, fail),
      done: () => remove(row),
    });
  };
  const pressDelete = deletion ? setToDelete : remove;

  if (standIn)
    return (
      <>
        {standIn}
        {loadingOverlay}
      </>
    );
  return (
    <>
      <EditableWhenReady isReady={isCloudLogin()}>
        {(add || !addition) && (
          <div className="rows">
            <CommonCell_PTP
              title={addition ?? addText}
              isOffLine={!add}
              rightImage={isFull ? undefined : "common_addvdevice"}
              clickAction={add}
            />
          </div>
        )}
        {rows?.map((row, index) => (
          <VirtualConfigCell
            key={index}
            data={row}
            deleteAction={() => pressDelete(row)}
            deviceType={deviceType}
            isNew={wasShown.current}
            {...cell}
          />
        ))}
      </EditableWhenReady>
      {!rows && failure === undefined && <p role="status">{appText("加载中")}</p>}
      {!rows && failure !== undefined && <RetryView text={failure} retry={load} />}
      {loadingOverlay}
      <PopUpBoxModal
        visible={toDelete !== undefined}
        tipMessage={deletion?.question}
        cancleButtonAction={cancelDeletion}
        okButtonAction={() => removeFromCloud(toDelete!)}
      />
    </>
  );
}
