import { useState } from "react";
import type { DeviceRecord, VdeviceRecord } from "#app/base/records";
import {
  CONTROL_LEARNED,
  CONTROL_MATCHED,
  REMOTE_TYPE_LEARN,
  REMOTE_TYPE_MATCH,
} from "#app/catalogue/SocketRemoteData";
import { infraredMatch, type RemoteKeyPress } from "#app/communication/requests/SocketHttpAddRemote";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { type MatchInputs, openSocketAir } from "./openRemotePages";
import { updateRemote } from "./updateRemote";
import { useAddSocketRemote } from "./useAddSocketRemote";
import { useSwitchToLearning } from "./useSwitchToLearning";
import "./useCodeSetTrial.css";

/** Number of code sets to try before the user can switch to learning, or all if there are fewer. */
const MIN_TRIALS = 3;

const HINTS = {
  socket: "确保插座和空调间无隔挡，点击开关键，随机按3个按键进行匹配",
  transponder: "确保转发器和家电间无隔挡，点击开关键，随机按3个按键进行匹配",
};

/** Returns whether the record is the remote of an IR blaster. Otherwise it is a socket, which gets a new remote. */
export const isRemote = (rowData: VdeviceRecord | DeviceRecord): rowData is VdeviceRecord =>
  "masterDeviceKey" in rowData;

interface Trial extends PageProps, MatchInputs {
  /** Called when the next code set is tried. The appliance's state is unknown then. */
  changed?(): void;
}

/**
 * Lets the user try code sets on an appliance. `send` sends a button of the current code set. `foot` is the footer with
 * buttons to accept this code set, try the next one, or learn the buttons instead.
 */
export function useCodeSetTrial({ navigator, rowData, rowType, irextList, changed }: Trial) {
  const [{ at, hasTurned }, setPosition] = useState({ at: 0, hasTurned: false });
  const { id } = irextList[at]!;
  const socketRemote = useAddSocketRemote(isRemote(rowData) ? {} : rowData, "air");
  const learning = useSwitchToLearning(navigator, rowType);
  const { sendRequest, loadingOverlay } = useRequest();

  const send = (press: RemoteKeyPress, sent?: () => void) => {
    const deviceKey = isRemote(rowData) ? rowData.masterDeviceKey : rowData.deviceKey;
    sendRequest({
      title: appText("发送中"),
      send: (ok, fail) => infraredMatch({ deviceKey, id, ...press }, ok, fail),
      okToast: appText("发送成功"),
      done: sent,
    });
  };
  const next = () => {
    const isLast = at + 1 === irextList.length;
    setPosition({ at: isLast ? 0 : at + 1, hasTurned: hasTurned || isLast });
    changed?.();
  };
  const addToSocket = (controlType: 1 | 2, remoteIndexId: number | null, type: string) =>
    socketRemote.add({
      controlType,
      remoteIndexId,
      done: (remote) => openSocketAir(replacingNavigator(navigator), { ...remote, type }),
    });
  const accept = () => {
    const remoteIndexId = Number(id);
    if (!isRemote(rowData)) return addToSocket(CONTROL_MATCHED, remoteIndexId, REMOTE_TYPE_MATCH);
    const { alias, type, channel, roomId, masterDeviceKey, commonFlag, layout, status } = rowData;
    const fields = { alias, type, channel, roomId, masterDeviceKey, commonFlag, layout, status };
    const matched = { ...fields, controlType: CONTROL_MATCHED, category: rowType, remoteIndexId };
    sendRequest({
      title: appText("正在保存"),
      send: (ok, fail) => updateRemote(rowData, matched, ok, fail),
      okToast: appText("保存成功"),
      done: () => navigator.pop(),
    });
  };
  const learn = () => {
    if (isRemote(rowData)) learning.switchToLearning(rowData);
    else addToSocket(CONTROL_LEARNED, null, REMOTE_TYPE_LEARN);
  };
  const foot = (
    <div className="trial">
      <p>{appText(HINTS[isRemote(rowData) ? "transponder" : "socket"])}</p>
      <div>
        <button type="button" className="sw lit" onClick={accept}>
          {appText("能匹配")}
        </button>
        <button type="button" className="sw" onClick={next}>
          {appText("换一个")}
          {at + 1}/{irextList.length}
        </button>
        {(at >= MIN_TRIALS || hasTurned) && (
          <button type="button" className="sw" onClick={learn}>
            {appText("去学习")}
          </button>
        )}
      </div>
      {socketRemote.views}
      {learning.views}
      {loadingOverlay}
    </div>
  );
  return { send, foot };
}
