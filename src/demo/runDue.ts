import { recordsIn } from "../app/base/parseJson";
import type { Fields } from "../app/base/records";
import type { DemoHome } from "./DemoHome";
import { isDue } from "./isDue";
import { localTime } from "./localTime";

/** Whether a linkage may run now: on these days, in one of these ranges ("08:00:00,17:30:00"). */
function isAllowed({ cron, time }: Fields, at: Date): boolean {
  const now = localTime(at).slice(-8);
  const isInside = (range: string) => {
    const [start, end] = range.split(",");
    return start <= now && now <= end;
  };
  return (!cron || isDue(cron, at)) && (!time?.length || time.some(isInside));
}

/** What can start a scene by itself, or a linkage for which a time alone is enough. */
function triggersOf({ triggerList, triggerListV2 }: Fields): Fields[] {
  if (!triggerListV2) return recordsIn(triggerList);
  const groups = recordsIn(triggerListV2["expression"]);
  const isEnough = triggerListV2["relationship"] === "or" || groups.length === 1;
  return isEnough ? groups.flatMap(({ expression }) => recordsIn(expression)) : [];
}

/** Runs the scenes and linkages whose time is this second. */
export function runDue(home: DemoHome, at: Date): void {
  for (const scene of home.house.scenes.values()) {
    const isTime = triggersOf(scene).some(
      ({ type, time, status }) => type === "timing" && status !== "stop" && isDue(time, at),
    );
    if (isTime && scene["state"] !== "disable" && isAllowed(scene["dateCondition"] ?? {}, at)) home.run(scene);
  }
}
