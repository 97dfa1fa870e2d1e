import { listWith, recordWith, stringOrNumber, unparsed } from "../rest/replyParsers";

/** One page of alarm messages. */
export const alarmPage = recordWith({
  alarmInfoList: listWith({
    /** The cloud may give them none. */
    id: stringOrNumber,
    type: stringOrNumber,
    deviceKey: stringOrNumber,
    content: stringOrNumber,
    /** When it began, and when somebody released it. */
    time: stringOrNumber,
    secure_time: stringOrNumber,
    /** JSON text: what a camera saw. */
    remark: unparsed,
  }),
});

export type AlarmPage = ReturnType<typeof alarmPage>;
export type AlarmMessage = AlarmPage["alarmInfoList"][number];
