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
import type { AskOptions } from "#app/widgets/hooks/useRequest";
import { toSave, type VirtualConfigRow } from "./VirtualConfigRow";

/** How the cloud keeps the virtual devices of a master. */
export interface VirtualDeviceStorage {
  /** Tells one from another. */
  key: "channel" | "id" | "vdeviceId";
  /** A notice tells of each that is added, renamed or deleted: what the phone knows of them is up to date. */
  isTold?: boolean;
  /** How a row shows one. */
  deviceType: "commonDevice" | "vrv";
  /** What the page's cover says while something is saved or deleted. */
  title: string;
  save(masterDeviceKey: string, rows: VirtualConfigRow[], ok: Ok, fail: Fail): void;
  /** What the row says by which one is added, where that row goes when there is no room for more. */
  addition?: string;
  /** Each is deleted at once, after this question. Without it they go with the next save. */
  deletion?: Pick<AskOptions, "wait" | "okToast"> & {
    question: string;
    send(masterDeviceKey: string, row: VirtualConfigRow, ok: Ok, fail: Fail): void;
  };
}

const plain = { deviceType: "commonDevice", title: appText("正在保存") } as const;

export const CHANNELS: VirtualDeviceStorage = {
  ...plain,
  key: "channel",
  save(masterDeviceKey, rows, ok, fail) {
    const vdeviceList = rows.map((row) => ({ ...toSave(row), icon: row.vDeviceIcon }));
    manageVirtualDevice({ masterDeviceKey, vdeviceList }, ok, fail);
  },
};

export const MUSIC_ROOMS: VirtualDeviceStorage = {
  ...plain,
  key: "channel",
  save(masterDeviceKey, rows, ok, fail) {
    const vdeviceList = rows.map((row) => ({ ...toSave(row), remark: row.remark }));
    manageVirtualDevice({ masterDeviceKey, vdeviceList }, ok, fail);
  },
};

/** Two may share a channel. */
export const REMOTES: VirtualDeviceStorage = {
  ...plain,
  key: "id",
  save(masterDeviceKey, rows, ok, fail) {
    const vdeviceList = rows.map((row) => ({ id: row.id, ...toSave(row) }));
    updateInfraredVirtualDevice({ masterDeviceKey, vdeviceList }, ok, fail);
  },
  deletion: {
    question: appText("是否删除此关联设备"),
    send: (_, { id }, ok, fail) => deleteInfraredVirtualDevice({ id }, ok, fail),
  },
};

/** A socket has room for one. */
export const SOCKET_REMOTES: VirtualDeviceStorage = {
  ...REMOTES,
  title: appText("加载中"),
  addition: appText("点击添加遥控器"),
};

/** Two may have the same number, on different outdoor units. */
export const VRV_UNITS: VirtualDeviceStorage = {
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
    wait: 1000,
    okToast: appText("删除成功"),
    send(masterDeviceKey, { vdeviceId }, ok, fail) {
      const data = { masterDeviceKey, vdeviceId };
      const deleted: Ok = (reply) => {
        // The notice of it may be late, and a save must not name it any more.
        delVRVdevice({ data });
        ok(reply);
      };
      deleteVrvVirtualDevice(data, deleted, fail);
    },
  },
};
