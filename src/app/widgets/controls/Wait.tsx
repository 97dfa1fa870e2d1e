import { useSyncExternalStore } from "react";
import type { HomeRecord } from "../../base/records";
import { isOnItsWay, watchCommands } from "../../model/onItsWay";

interface WaitProps {
  record: HomeRecord;
  /** The one whose commands count; without it, all to this record do. */
  button?: string;
}

/** The ring round a disc or a button, inside which it stands: from the tap until the command is answered or has failed. */
export function Wait({ record, button }: WaitProps) {
  const isWaiting = useSyncExternalStore(watchCommands, () => isOnItsWay(record, button));
  return isWaiting ? <i className="wait" /> : null;
}
