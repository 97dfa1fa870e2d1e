import { type ReactNode, useState } from "react";
import type { DeviceRecord, Fields } from "../../base/records";
import { VdeviceType } from "../../base/VdeviceType";
import { REMOTE_CATEGORY_AIR, REMOTE_CATEGORY_WATER } from "../../catalogue/SocketRemoteData";
import { addInfraredVirtualDevice } from "../../communication/requests/DeviceRequests";
import { appText } from "../../translation/appText";
import { AlertView } from "../../widgets/dialogs/AlertView";
import { useRequest } from "../../widgets/hooks/useRequest";
import type { SocketRemoteParams } from "./openRemotePages";

const KINDS = {
  air: { type: VdeviceType.V_TYPE_AIR_INFRARED, category: REMOTE_CATEGORY_AIR },
  heater: { type: VdeviceType.V_TYPE_HEATER_INFRARED, category: REMOTE_CATEGORY_WATER },
};

interface NewRemote {
  controlType: 1 | 2;
  /** The code set that it is matched to. */
  remoteIndexId?: number | null;
  /** Gets what the page of the new remote needs to know. */
  done(remote: SocketRemoteParams): void;
}

/** Gives a socket a remote, under a name that it asks for. */
export function useNewSocketRemote(
  { deviceKey = "", roomId }: Partial<DeviceRecord>,
  kind: keyof typeof KINDS,
): { add(remote: NewRemote): void; views: ReactNode } {
  const [asked, setAsked] = useState<NewRemote>();
  const { ask, cover } = useRequest();

  const add = ([alias = ""]: string[]) => {
    const { done, ...own } = asked!;
    setAsked(undefined);
    const body: Fields = {
      alias,
      channel: 1,
      roomId,
      commonFlag: 1,
      masterDeviceKey: deviceKey,
      ...KINDS[kind],
      ...own,
    };
    ask({
      title: appText("正在保存"),
      send: (ok, fail) => addInfraredVirtualDevice(body, ok, fail),
      okToast: appText("添加遥控器成功"),
      done: ({ id }) => done({ deviceKey, remoteId: id, remoteName: alias, type: KINDS[kind].type }),
    });
  };
  const views = (
    <>
      {asked && (
        <AlertView
          visible
          title={appText("遥控器名称")}
          titleOfTextinputList={[""]}
          placeholderArray={[appText("请输入名称")]}
          maxLengthArray={[8]}
          okButtonAction={add}
          cancleButtonAction={() => setAsked(undefined)}
        />
      )}
      {cover}
    </>
  );
  return { add: setAsked, views };
}
