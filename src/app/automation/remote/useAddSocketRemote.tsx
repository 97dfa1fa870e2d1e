import { type ReactNode, useState } from "react";
import type { DeviceRecord, Fields } from "#app/base/records";
import { VdeviceType } from "#app/base/VdeviceType";
import { REMOTE_CATEGORY_AIR, REMOTE_CATEGORY_WATER } from "#app/catalogue/SocketRemoteData";
import { addInfraredVirtualDevice } from "#app/communication/requests/DeviceRequests";
import type { SocketRemote } from "#app/communication/requests/SocketHttpAddRemote";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import { appText } from "#app/translation/appText";
import { AlertView } from "#app/widgets/dialogs/AlertView";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { addLegacyRemote } from "./addLegacyRemote";
import type { SocketRemoteInputs } from "./openRemotePages";

const KINDS = {
  air: { type: VdeviceType.V_TYPE_AIR_INFRARED, category: REMOTE_CATEGORY_AIR },
  heater: { type: VdeviceType.V_TYPE_HEATER_INFRARED, category: REMOTE_CATEGORY_WATER },
};

interface NewRemote {
  controlType: 1 | 2;
  /** The code set that the remote uses. */
  remoteIndexId?: number | null;
  /** Called with the parameters for the page of the new remote. */
  done(remote: SocketRemoteInputs): void;
}

/** Adds a remote to a socket, after a dialog that asks for its name. */
export function useAddSocketRemote(
  socket: Partial<DeviceRecord>,
  kind: keyof typeof KINDS | "older",
): { add(remote: NewRemote): void; views: ReactNode } {
  const [newRemote, setNewRemote] = useState<NewRemote>();
  /**
   * Only hides the dialog: it keeps the name until the remote was added, so that the user needn't enter it again after
   * an error.
   */
  const [isNaming, setNaming] = useState(false);
  const { sendRequest, loadingOverlay } = useRequest();
  const { deviceKey = "", roomId } = socket;

  const add = ([alias = ""]: string[]) => {
    const { done: open, ...fields } = newRemote!;
    const done: typeof open = (remote) => {
      setNewRemote(undefined);
      open(remote);
    };
    setNaming(false);
    const common = { title: appText("正在保存"), okToast: appText("添加遥控器成功") };
    if (kind === "older")
      return sendRequest<SocketRemote>({
        ...common,
        send: (ok, fail) => addLegacyRemote(socket, alias, ok, fail),
        done: ({ id, name, status, type }) =>
          done({ deviceKey, remoteId: id, remoteName: name, remoteStatus: status, type }),
      });
    const virtual = { alias, channel: 1, roomId, commonFlag: 1, masterDeviceKey: deviceKey };
    const body: Fields = { ...virtual, ...KINDS[kind], ...fields };
    sendRequest<ReplyOf<typeof addInfraredVirtualDevice>>({
      ...common,
      send: (ok, fail) => addInfraredVirtualDevice(body, ok, fail),
      done: ({ id }) => done({ deviceKey, remoteId: id, remoteName: alias, type: KINDS[kind].type }),
    });
  };
  const views = (
    <>
      {newRemote && (
        <AlertView
          visible={isNaming}
          title={appText("遥控器名称")}
          titleOfTextinputList={[""]}
          placeholderArray={[appText("请输入名称")]}
          maxLengthArray={[8]}
          okButtonAction={add}
          cancleButtonAction={() => setNewRemote(undefined)}
        />
      )}
      {loadingOverlay}
    </>
  );
  return {
    add(remote) {
      setNewRemote(remote);
      setNaming(true);
    },
    views,
  };
}
