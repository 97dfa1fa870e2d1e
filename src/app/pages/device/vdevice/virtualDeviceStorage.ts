import {
  deleteInfraredVirtualDevice,
  deleteVrvVirtualDevice,
  manageVirtualDevice,
  updateInfraredVirtualDevice,
  updateVrvVirtualDeviceName,
} from "#app/communication/requests/DeviceRequests";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { delVRVdevice } from "#app/communication/sync/notices/vdevices";
import { appText } from "#app/translation/appText";
import type { PageRequest } from "#app/widgets/hooks/useRequest";
import { toSavedFields, type VirtualConfigRow } from "./VirtualConfigRow";

/** How the cloud stores the virtual devices of a master. */
export interface VirtualDeviceStorage {
  /** The field that identifies a virtual device. */
  key: "channel" | "id" | "vdeviceId";
  /** Notices report each added, renamed or deleted virtual device, so the model is up to date. */
  isTold?: boolean;
  /** Variant of the row that shows a virtual device. */
  deviceType: "commonDevice" | "vrv";
  /** Title of the loading overlay while a virtual device is saved or deleted. */
  title: string;
  save(masterDeviceKey: string, rows: VirtualConfigRow[], ok: Ok, fail: Fail): void;
  /** Text of the row for adding a virtual device. If it is set, the row is hidden while the master can't have more. */
  addition?: string;
  /** Deletes a virtual device immediately, after this question. If omitted, it is deleted with the next save. */
  deletion?: Pick<PageRequest, "delay" | "okToast"> & {
    question: string;
    send(masterDeviceKey: string, row: VirtualConfigRow, ok: Ok, fail: Fail): void;
  };
}

const plain = { deviceType: "commonDevice", title: appText("正在保存") } as const;

export const CHANNEL_STORAGE: VirtualDeviceStorage = {
  ...plain,
  key: "channel",
  save(masterDeviceKey, rows, ok, fail) {
    const vdeviceList = rows.map((row) => ({ ...toSavedFields(row), icon: row.vDeviceIcon }));
    manageVirtualDevice({ masterDeviceKey, vdeviceList }, ok, fail);
  },
};

export const MUSIC_ROOM_STORAGE: VirtualDeviceStorage = {
  ...plain,
  key: "channel",
  save(masterDeviceKey, rows, ok, fail) {
    const vdeviceList = rows.map((row) => ({ ...toSavedFields(row), remark: row.remark }));
    manageVirtualDevice({ masterDeviceKey, vdeviceList }, ok, fail);
  },
};

/** Two may share a channel, so they are identified by `id`. */
export const REMOTE_STORAGE: VirtualDeviceStorage = {
  ...plain,
  key: "id",
  save(masterDeviceKey, rows, ok, fail) {
    const vdeviceList = rows.map((row) => ({ id: row.id, ...toSavedFields(row) }));
    updateInfraredVirtualDevice({ masterDeviceKey, vdeviceList }, ok, fail);
  },
  deletion: {
    question: appText("是否删除此关联设备"),
    send: (_, { id }, ok, fail) => deleteInfraredVirtualDevice({ id }, ok, fail),
  },
};

/** A socket can have only one remote. */
export const SOCKET_REMOTE_STORAGE: VirtualDeviceStorage = {
  ...REMOTE_STORAGE,
  title: appText("加载中"),
  addition: appText("点击添加遥控器"),
};

/** Two may have the same number, on different outdoor units. */
export const VRV_UNIT_STORAGE: VirtualDeviceStorage = {
  key: "vdeviceId",
  isTold: true,
  deviceType: "vrv",
  title: appText("加载中"),
  save(masterDeviceKey, rows, ok, fail) {
    const vDeviceList = rows.map(({ alias, roomId, vdeviceId, commonFlag }) => ({
      alias,
      roomId,
      vdeviceId: String(vdeviceId),
      commonFlag,
    }));
    updateVrvVirtualDeviceName({ masterDeviceKey, vDeviceList }, ok, fail);
  },
  deletion: {
    question: appText("确认删除该设备吗？"),
    delay: 1000,
    okToast: appText("删除成功"),
    send(masterDeviceKey, { vdeviceId }, ok, fail) {
      const data = { masterDeviceKey, vdeviceId };
      const deleted: Ok = (reply) => {
        // The notice about the deletion may be late, and a save must no longer contain the unit.
        delVRVdevice({ data });
        ok(reply);
      };
      deleteVrvVirtualDevice(data, deleted, fail);
    },
  },
};
