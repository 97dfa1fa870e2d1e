import { hasValue } from "#app/base/hasValue";
import { isRecord, recordsIn } from "#app/base/parseJson";
import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { isDue } from "../clock/isDue";
import { sunTime } from "../clock/sunTime";
import type { Device } from "../devices/Device";
import { deviceIn, type House } from "../house/House";

/** The current event: the report of a device, or else the next second of the clock. */
export interface HomeEvent {
  at: Date;
  /** `before` is the last reported state. `changes` contains the events in this report, such as a key or a card. */
  report?: { device: Device; before: Fields; changes: Fields };
}

/** Whether a condition was true before, whether it is true now, and whether that triggers the linkage. */
interface Truth {
  was: boolean;
  is: boolean;
  starts: boolean;
}

const truth = (was: boolean, is: boolean): Truth => ({ was, is, starts: is && !was });

/** With "and", the last condition to become true triggers. Otherwise each condition triggers. */
function join(relationship: unknown, parts: Truth[]): Truth {
  if (relationship === "and")
    return truth(
      parts.every(({ was }) => was),
      parts.every(({ is }) => is),
    );
  return {
    was: parts.some(({ was }) => was),
    is: parts.some(({ is }) => is),
    starts: parts.some(({ starts }) => starts),
  };
}

/** Fields that report events. Their conditions are true only for a moment. */
const EVENT_FIELDS = ["user_no", "user_no_list", "button_id", "channel", "ic_card"];

/** Whether a state meets a condition: one of several values, a value within bounds, or exact values. */
function isMet({ keyword = ["user_no"], function: wanted }: Fields, state: Fields): boolean {
  const { min, max, user_no_list, enum: values = user_no_list, ...fields } = wanted;
  const reported: Id[] = [keyword].flat().flatMap((field) => (hasValue(state[field]) ? [state[field]] : []));
  if (values) return reported.some((value) => [values].flat().some((one) => sameId(one, value)));
  if (hasValue(min) || hasValue(max))
    return reported.some(
      (value) => (!hasValue(min) || Number(value) >= Number(min)) && (!hasValue(max) || Number(value) <= Number(max)),
    );
  const expected: [string, Id][] = Object.entries(fields);
  return expected.length > 0 && expected.every(([field, value]) => sameId(state[field], value));
}

function deviceTruth(house: House, condition: Fields, { report }: HomeEvent): Truth {
  const { deviceKey, keyword, function: wanted } = condition;
  const device = deviceIn(house, String(deviceKey));
  if (!device || !isRecord(wanted)) return truth(false, false);
  const ownReport = report?.device === device ? report : undefined;
  if ([keyword, Object.keys(wanted)].flat().some((field) => EVENT_FIELDS.includes(field)))
    return truth(false, ownReport !== undefined && isMet(condition, ownReport.changes));
  const now = device.state.function;
  return truth(isMet(condition, ownReport?.before ?? now), isMet(condition, now));
}

const minuteOf = (time: number): number => Math.floor(time / 60_000);

/** A time is true for one minute, and triggers in its first second. */
const TIMES: Record<string, (condition: Fields, at: Date) => boolean> = {
  timing: ({ time }, at) => isDue(time.replace(/^\S+/, "*"), at),
  sun({ time, location }, at) {
    const { longitude, latitude } = location ?? {};
    return minuteOf(sunTime(time, Number(longitude), Number(latitude), at.getTime())) === minuteOf(at.getTime());
  },
};

function truthOf(house: House, condition: Fields, moment: HomeEvent): Truth {
  const { type, status } = condition;
  if (!Object.hasOwn(TIMES, type)) return deviceTruth(house, condition, moment);
  const is = status !== "stop" && TIMES[type](condition, moment.at);
  const isFirst = !moment.report && moment.at.getSeconds() === 0;
  return truth(is && !isFirst, is);
}

/** The conditions of a linkage, in groups. Old linkages and scenes have only one group. */
function groupsOf({ triggerList, triggerListV2: now, type }: Fields): { relationship: unknown; expression: Fields[] } {
  if (now) return { relationship: now["relationship"], expression: recordsIn(now["expression"]) };
  const relationship = sameId(type as Id, 1) ? "and" : "or";
  return { relationship, expression: [{ relationship, expression: triggerList }] };
}

/** Whether the current event triggers a scene or linkage. */
export function isTriggered(house: House, scene: Fields, moment: HomeEvent): boolean {
  const { relationship, expression: groups } = groupsOf(scene);
  const parts = groups.map((group) =>
    join(
      group["relationship"],
      recordsIn(group["expression"]).map((condition) => truthOf(house, condition, moment)),
    ),
  );
  return join(relationship, parts).starts;
}

/** Keys of the devices that can trigger a linkage. */
export const triggerDevices = (scene: Fields): Set<string> =>
  new Set(
    groupsOf(scene).expression.flatMap(({ expression }) =>
      recordsIn(expression).flatMap(({ deviceKey }) => (hasValue(deviceKey) ? [String(deviceKey)] : [])),
    ),
  );
