import { announcements } from "./announcements";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { pageOf } from "./requestBody";
import { BAD_REQUEST } from "./resultCodes";

/** Requests for one device name it in the path or in a header. */
const alarms = ({ home, headers, id }: CloudCall): unknown => ({
  alarmInfoList: pageOf(home.alarms.of(id || headers["devicekey"]), headers),
});

function release({ home, body }: CloudCall): unknown {
  const alarm = home.alarms.release(String(body["id"]));
  if (!alarm) throw new RequestRejection(BAD_REQUEST);
  home.alarmSystem.release(alarm.deviceKey);
  return {};
}

function clear({ home, headers }: CloudCall): unknown {
  home.alarms.delete(headers["devicekey"]);
  return {};
}

export const messageRequests: CloudRequest[] = [
  { name: "GET_ALARM_LIST", method: "PUT", path: "/authsec/user/alarminfo/getlist/", handle: alarms },
  { name: "GET_ALARM_LIST_BY_DK", method: "GET", path: "/authsec/user/alarminfo/", handle: alarms },
  { name: "CLEAR_MESSAGE_ALARM", method: "PUT", path: "/authsec/user/defence/alarmclean", handle: release },
  { name: "DELETE_ALARMINFO", method: "DELETE", path: "/authsec/user/alarminfo/delete", handle: clear },
  {
    name: "GET_SYETEMMESSAGE_LIST",
    method: "GET",
    path: "/noauth/user/announcement/getlist",
    handle: ({ headers }) => ({ list: pageOf(announcements(), headers) }),
  },
];
