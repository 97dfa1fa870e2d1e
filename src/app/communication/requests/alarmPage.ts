import { asSent, listIn, plain, recordIn } from "../rest/reading";

/** One page of alarm messages. */
export const alarmPage = recordIn({
  alarmInfoList: listIn({
    /** The cloud may give them none. */
    id: plain,
    type: plain,
    deviceKey: plain,
    content: plain,
    /** When it began, and when somebody released it. */
    time: plain,
    secure_time: plain,
    /** JSON text: what a camera saw. */
    remark: asSent,
  }),
});

export type AlarmPage = ReturnType<typeof alarmPage>;
export type AlarmMessage = AlarmPage["alarmInfoList"][number];
