import { useSyncExternalStore } from "react";
import { type Commanded, isOnItsWay, watchCommands } from "#app/model/onItsWay";

interface WaitProps {
  record: Commanded;
  /** The one whose commands count; without it, all to this record do. */
  button?: string;
  /** It turns as long as this holds, too. */
  also?: boolean;
}

/** The ring round a disc or a button, inside which it stands: from the tap until the command is answered or has failed. */
export function Wait({ record, button, also = false }: WaitProps) {
  const isWaiting = useSyncExternalStore(watchCommands, () => isOnItsWay(record, button));
  return isWaiting || also ? <span className="wait" /> : null;
}
