import { useRef } from "react";
import type { HomeRecord } from "#app/base/records";
import { editedKeyOf } from "#app/catalogue/kindGroups";
import { findRecord } from "#app/model/recordKey";
import { useModelEvents, useRecordRevision } from "#app/widgets/hooks/useModel";

/** The record as the model has it now, since a fresh load replaces them all; as it was last when it has left the model. */
export function useLiveRecord(opened: HomeRecord): HomeRecord {
  const last = useRef(opened);
  const key = editedKeyOf(opened);
  useRecordRevision(key);
  // The names of its room and its gateway are shown as well.
  useModelEvents("room", "intercom");
  last.current = findRecord(key) ?? last.current;
  return last.current;
}
