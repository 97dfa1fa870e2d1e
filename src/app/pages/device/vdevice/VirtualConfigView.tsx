import { useState } from "react";
import { isCloudLogin } from "../../../base/flags";
import type { DeviceRecord } from "../../../base/records";
import { channelSetup } from "../../../catalogue/channelSetup";
import {
  deleteInfraredVirtualDevice,
  manageVirtualDevice,
  updateInfraredVirtualDevice,
} from "../../../communication/requests/DeviceRequests";
import type { SettingsViewProps } from "../../../navigation/registers";
import { appText } from "../../../translation/appText";
import { PopUpBoxModal } from "../../../widgets/dialogs/PopUpBox";
import { RetryView } from "../../../widgets/frames/RetryView";
import { useDeviceConfigSave } from "../../../widgets/hooks/useDeviceConfigSave";
import { useRequest } from "../../../widgets/hooks/useRequest";
import { CommonCell_PTP } from "../../../widgets/lists/CommonCell_PTP";
import { openNewVirtual } from "./openNewVirtual";
import { setUpWifi } from "./setUpWifi";
import { useVirtualRows } from "./useVirtualRows";
import { VirtualConfigCell } from "./VirtualConfigCell";
import { type Delivered, toSave, type VirtualConfigRow } from "./VirtualConfigRow";
import "./vdevice.css";

/** The master's record, or what a settings view that shows this one among its own tells of it. */
export interface VirtualConfigMaster
  extends Pick<DeviceRecord, "deviceKey" | "deviceType" | "roomId">,
    Partial<Pick<DeviceRecord, "attachInfo">> {
  maxVirtualNumber?: number;
  vdeviceList?: Delivered[];
}

interface VirtualConfigViewProps extends Omit<SettingsViewProps, "deviceData" | "controlRightBtnHidden"> {
  deviceData: VirtualConfigMaster;
}

/** The virtual devices of a master. They are edited here and saved together; remotes that the cloud holds are deleted at once. */
export function VirtualConfigView({ navigator, deviceData, onFocusAction, functionCallBack }: VirtualConfigViewProps) {
  const { deviceKey, deviceType, roomId, vdeviceList = [], attachInfo } = deviceData;
  const maxNumber = attachInfo?.maxVirtualNumber ?? deviceData.maxVirtualNumber ?? 0;
  const { isHeldByCloud = false } = channelSetup(deviceType);
  const { rows, failure, load, join, changed } = useVirtualRows(
    deviceKey,
    isHeldByCloud ? "id" : "channel",
    vdeviceList,
    functionCallBack,
  );
  const { ask, cover } = useRequest();
  const [doomed, setDoomed] = useState<VirtualConfigRow>();
  const spare = () => setDoomed(undefined);
  const saving = appText("正在保存");

  useDeviceConfigSave({
    title: saving,
    okToast: appText("保存成功"),
    check: () => (rows?.some(({ alias }) => !alias) ? appText("名称不能为空") : undefined),
    run(ok, fail) {
      join((list) => {
        const bodyOf = (vdeviceList: object[]) => ({ masterDeviceKey: deviceKey, vdeviceList });
        if (isHeldByCloud) {
          updateInfraredVirtualDevice(bodyOf(list.map((row) => ({ id: row.id, ...toSave(row) }))), ok, fail);
        } else {
          manageVirtualDevice(bodyOf(list.map((row) => ({ ...toSave(row), icon: row.vDeviceIcon }))), ok, fail);
        }
      }, fail);
    },
  });

  const remove = (row: VirtualConfigRow) => {
    const place = rows!.indexOf(row);
    if (place >= 0) rows!.splice(place, 1);
    changed();
  };
  const removeFromCloud = () => {
    spare();
    const { id } = doomed!;
    ask({
      title: saving,
      send: (ok, fail) => deleteInfraredVirtualDevice({ id }, ok, fail),
      done: () => remove(doomed!),
    });
  };

  const canAdd = isCloudLogin() && rows !== undefined && rows.length < maxNumber;
  const add = () => {
    if (!canAdd) return;
    const inputs = { selectDeviceList: rows, callBack: changed, maxNumber, roomId, deviceType, deviceData };
    openNewVirtual(navigator, isHeldByCloud, inputs);
  };

  return (
    <div className="channels">
      {isHeldByCloud && (
        <div className="rows">
          <CommonCell_PTP
            title={appText("重新配网")}
            rightImage="common_click_right"
            clickAction={() => setUpWifi(deviceKey, navigator)}
          />
        </div>
      )}
      <div className="rows">
        <CommonCell_PTP
          title={appText("点击添加关联设备")}
          isOffLine={!canAdd}
          rightImage={canAdd ? "common_addvdevice" : undefined}
          clickAction={add}
        />
      </div>
      {rows?.map((row, place) => (
        <VirtualConfigCell
          key={place}
          data={row}
          deleteAction={() => (isHeldByCloud ? setDoomed(row) : remove(row))}
          navigator={navigator}
          deviceType="commonDevice"
          onFocusAction={onFocusAction}
        />
      ))}
      {!rows && failure === undefined && <p role="status">{appText("加载中")}</p>}
      {!rows && failure !== undefined && <RetryView text={failure} retry={load} />}
      {cover}
      <PopUpBoxModal
        visible={doomed !== undefined}
        tipMessage={appText("是否删除此关联设备")}
        cancleButtonAction={spare}
        okButtonAction={removeFromCloud}
      />
    </div>
  );
}
