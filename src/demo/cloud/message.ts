import { announcements } from "./announcements";
import { type CloudCall, type CloudRequest, Refusal } from "./CloudRequest";
import { BAD_REQUEST } from "./resultCodes";

/** The page that a call asks for; pages count from 1. */
function pageOf<T>(list: T[], { headers }: CloudCall): T[] {
  const { pagenum = 1, pagesize = 10 } = headers;
  const end = Number(pagenum) * Number(pagesize);
  return list.slice(end - Number(pagesize), end);
}

/** The calls for one device name it in the path or in a header. */
const alarms = (call: CloudCall): unknown => ({
  alarmInfoList: pageOf(call.home.alarms.of(call.id || call.headers["devicekey"]), call),
});

function release({ home, body }: CloudCall): unknown {
  if (!home.alarms.release(String(body["id"]))) throw new Refusal(BAD_REQUEST);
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
    handle: (call) => ({ list: pageOf(announcements, call) }),
  },
];
