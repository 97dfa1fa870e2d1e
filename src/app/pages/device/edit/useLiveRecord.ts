import { useRef } from "react";
import type { HomeRecord } from "#app/base/records";
import { subscriptionKeyOf } from "#app/catalogue/kindGroups";
import { findRecord } from "#app/model/recordKey";
import { useModelEvents, useRecordRevision } from "#app/widgets/hooks/useModel";

/**
 * Returns the current record of the model, because a load replaces all records. After the record was deleted, returns
 * its last version.
 */
export function useLiveRecord(opened: HomeRecord): HomeRecord {
  const last = useRef(opened);
  const key = subscriptionKeyOf(opened);
  useRecordRevision(key);
  // The page also shows the names of the room and the gateway.
  useModelEvents("room", "intercom");
  last.current = findRecord(key) ?? last.current;
  return last.current;
}
