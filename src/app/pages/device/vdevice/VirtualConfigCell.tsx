import { useContext, useReducer, useRef, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { getVirtualImage, vDeviceIcon } from "#app/catalogue/DataConvertCenter";
import { roomNameOf } from "#app/model/roomName";
import type { Navigator } from "#app/navigation/stack";
import { openRoomChoice } from "#app/pages/home/manager/openRoomChoice";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { Toggle } from "#app/widgets/controls/Toggle";
import { EditPage } from "#app/widgets/hooks/useDeviceConfigSave";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { blurTextField } from "#app/widgets/inputs/blurTextField";
import { getBytes } from "#app/widgets/inputs/getBytes";
import { Text_Input } from "#app/widgets/inputs/Text_Input";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import type { VirtualConfigRow } from "./VirtualConfigRow";

const MAX_NAME_BYTES = 28;

interface VirtualConfigCellProps {
  /** Edited in place. */
  data: VirtualConfigRow;
  deleteAction(): void;
  navigator: Navigator;
  /** "vrv" also shows the numbers of the units. */
  deviceType: "commonDevice" | "vrv";
  onFocusAction(): void;
  textInputEditable?: boolean;
  /** Whether the channel was just added. The cell then scrolls into view, because a long list could hide it. */
  isNew: boolean;
}

/** Settings of one virtual device: its name, its room, and whether it is a favorite. */
export function VirtualConfigCell({
  data,
  deleteAction,
  navigator,
  deviceType,
  onFocusAction,
  textInputEditable = true,
  isNew,
}: VirtualConfigCellProps) {
  useModelEvents("room");
  const rowRef = useRef<HTMLDivElement>(null);
  useOnMount(() => {
    if (isNew) rowRef.current!.scrollIntoView({ block: "nearest" });
  });
  const [, repaint] = useReducer((count: number) => count + 1, 0);
  const page = useContext(EditPage);
  const change = (values: Partial<VirtualConfigRow>) => {
    Object.assign(data, values);
    page.changed();
    repaint();
  };

  // While an input method composes a word, the text contains its letters. The length is only checked afterwards.
  const isComposing = useRef(false);
  const [draft, setDraft] = useState<string>();
  const rename = (alias: string) => {
    if (isComposing.current) return setDraft(alias);
    setDraft(undefined);
    if (getBytes(alias) <= MAX_NAME_BYTES) return change({ alias });
    blurTextField();
    toastShow(appText("已达到最大长度"));
  };

  const { alias = "", channel, roomId, type, commonFlag, vDeviceIcon: kind, outdoorAddr } = data;
  const chooseRoom = () =>
    openRoomChoice(navigator, {
      roomId,
      isShowSave: false,
      changeRoomIdAction: (chosen) => change({ roomId: Number(chosen) }),
    });
  const isCommon = sameId(commonFlag, 2);
  const common = appText("设为常用") + appText("：");
  return (
    <div className="rows channel" ref={rowRef}>
      <div className="row name">
        <Picture name={kind ? vDeviceIcon(kind) : getVirtualImage(type)} look="plain" size={40} />
        <span
          onFocus={onFocusAction}
          onCompositionStart={() => {
            isComposing.current = true;
          }}
          onCompositionEnd={({ target }) => {
            isComposing.current = false;
            rename((target as HTMLInputElement).value);
          }}
        >
          <Text_Input
            label={appText("名称")}
            placeholder={appText("名称")}
            message={draft ?? alias}
            editable={textInputEditable}
            onValueChanged={rename}
          />
        </span>
        {isCloudLogin() && (
          <button
            type="button"
            className="hit"
            aria-label={`${appText("删除")} ${alias}`}
            // Ignores the second of two quick taps: by then another row has moved up.
            onClick={({ detail }) => detail < 2 && deleteAction()}
          >
            <Picture name="common_delete" size={22} />
          </button>
        )}
      </div>
      {deviceType === "vrv" && (
        <div className="row">
          <span className="units">{`${appText("内机号/外机号")}      ${channel}/${outdoorAddr}`}</span>
        </div>
      )}
      <CommonCell_PTP
        title={appText("所属房间：")}
        value={roomNameOf({ roomId }) ?? appText("无房间")}
        rightImage="common_click_right"
        clickAction={chooseRoom}
      />
      <div className="row">
        <span className="one">{common}</span>
        <Toggle label={common} isOn={isCommon} onFlip={() => change({ commonFlag: isCommon ? 1 : 2 })} />
      </div>
    </div>
  );
}
