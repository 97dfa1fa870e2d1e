import { listWith, recordWith, stringOrNumber, unparsed } from "../rest/replyParsers";

/** Parses a page of alarm messages. */
export const parseAlarmMessagePage = recordWith({
  alarmInfoList: listWith({
    /** May be missing. */
    id: stringOrNumber,
    type: stringOrNumber,
    deviceKey: stringOrNumber,
    content: stringOrNumber,
    /** Start of the alarm. `secure_time` is when a user released it. */
    time: stringOrNumber,
    secure_time: stringOrNumber,
    /** JSON with the images of a camera. */
    remark: unparsed,
  }),
});

export type AlarmMessagePage = ReturnType<typeof parseAlarmMessagePage>;
export type AlarmMessage = AlarmMessagePage["alarmInfoList"][number];
