import type { CloudRequest } from "./CloudRequest";

export const messageRequests: CloudRequest[] = [
  {
    name: "GET_ALARM_LIST",
    method: "PUT",
    path: "/authsec/user/alarminfo/getlist/",
    handle: () => ({ alarmInfoList: [] }),
  },
];
