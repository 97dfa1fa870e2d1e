import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { VdeviceType } from "#app/base/VdeviceType";
import { hasFields, isId } from "#app/base/validators";
import { updateSortOrders } from "../house/sortOrders";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { findDevice, findVdevice } from "./find";
import { fieldsIn, idIn, isOneOf, isWholeNumber, listIn } from "./requestBody";
import { BAD_REQUEST, DEVICE_TAKEN, NO_SUCH_DEVICE } from "./resultCodes";
import { channelFields, newVdevice, removeVdevice, updateVdevices } from "./vdevice";

const { alias, roomId, commonFlag } = channelFields;
const newUnit = {
  alias,
  roomId,
  commonFlag,
  channel: isWholeNumber,
  outdoorAddr: isWholeNumber,
  type: isOneOf(VdeviceType.V_TYPE_VRVAIR),
};

/** The master identifies an indoor unit by its number together with that of the outdoor unit. */
function add({ home, body }: CloudCall): unknown {
  const masterDeviceKey = idIn(body, "masterDeviceKey");
  const { record, state } = findDevice(home.house, masterDeviceKey);
  if (!("slave_status" in state.function && hasFields(newUnit)(body))) throw new RequestRejection(BAD_REQUEST);
  const { vdeviceList = [] } = record;
  const isSame = (field: "channel" | "outdoorAddr") => (other: Fields) => sameId(other[field], body[field]);
  if (vdeviceList.filter(isSame("channel")).some(isSame("outdoorAddr"))) throw new RequestRejection(DEVICE_TAKEN);
  const unit = newVdevice(home, masterDeviceKey, fieldsIn(body, newUnit));
  record.vdeviceList = [...vdeviceList, unit];
  updateSortOrders(home.house);
  home.sendNotice("addVRVdevice", unit);
  return unit;
}

/** Rejects an indoor unit of another master. */
function checkMaster({ home: { house }, body }: CloudCall, vdeviceId: Id): void {
  const { vdevice } = findVdevice(house, vdeviceId);
  if (vdevice.masterDeviceKey !== idIn(body, "masterDeviceKey")) throw new RequestRejection(NO_SUCH_DEVICE);
}

function remove(call: CloudCall): unknown {
  const vdeviceId = idIn(call.body, "vdeviceId");
  checkMaster(call, vdeviceId);
  call.home.sendNotice("delVRVdevice", removeVdevice(call.home, vdeviceId));
  return {};
}

function rename(call: CloudCall): unknown {
  const { home, body } = call;
  const rows = listIn(body, "vDeviceList", hasFields({ vdeviceId: isId })).map((row) => ({
    ...row,
    id: row["vdeviceId"],
  }));
  const masterDeviceKey = idIn(body, "masterDeviceKey");
  for (const row of rows) checkMaster(call, row.id);
  const vDeviceList = updateVdevices(home, rows, { alias, roomId, commonFlag });
  home.sendNotice("updateVdeviceName", { vDeviceList }, { masterDeviceKey });
  return {};
}

export const vrvUnitRequests: CloudRequest[] = [
  { name: "ADD_VRV_VIRTUAL_DEVICE", method: "PUT", path: "/authsec/user/vdevice/vrvconfiguration", handle: add },
  {
    name: "DELETE_VRV_VIRTUAL_DEVICE",
    method: "PUT",
    path: "/authsec/user/vdevice/delvrvconfiguration",
    handle: remove,
  },
  { name: "UPDATE_VRV_NAME", method: "PUT", path: "/authsec/user/vdevice/updatevrvname", handle: rename },
];
