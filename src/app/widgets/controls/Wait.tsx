import { useSyncExternalStore } from "react";
import type { Fields, HomeRecord } from "../../base/records";
import { isOnItsWay, watchCommands } from "../../model/onItsWay";

interface WaitProps {
  record: HomeRecord;
  /** The one that the button sends; without it, any to this record. */
  command?: Fields;
}

/** The ring round a disc or a button, inside which it stands: from the tap until the command is answered or has failed. */
export function Wait({ record, command }: WaitProps) {
  const isWaiting = useSyncExternalStore(watchCommands, () => isOnItsWay(record, command));
  return isWaiting ? <i className="wait" /> : null;
}
