import { type ReactNode, useRef, useState } from "react";
import type { ActionHandlers } from "./ActionRow";
import { ActionSheet } from "./ActionSheet";
import { type EditorItem, type SceneListItem, sceneBlock, switched } from "./editorItem";
import { useDeleteConfirmation } from "./useDeleteConfirmation";

/** Puts another item in the place of one; without another it is gone. */
type Put = (item: EditorItem, next?: EditorItem) => void;

/** What a touch does to rows of actions: they are switched at once, told in a sheet, deleted by a long press. `requestTimes` is to be drawn. */
export function useActionHandlers(put: Put): { hand: ActionHandlers; asked: ReactNode } {
  const [opened, setOpened] = useState<SceneListItem>();
  const [askDeletion, question] = useDeleteConfirmation<EditorItem>((item) => put(item));
  const newest = useRef(put);
  newest.current = put;
  const [hand] = useState<ActionHandlers>(() => ({
    tap(item) {
      const { showAlert, actionComponent } = sceneBlock(item);
      if (showAlert && actionComponent) setOpened(item as SceneListItem);
    },
    longPress: askDeletion,
    turn: (item, state) => newest.current(item, switched(item, state)),
  }));
  const asked = (
    <>
      {opened && (
        <ActionSheet
          item={opened}
          okButton={(action) => {
            setOpened(undefined);
            put(opened, { ...opened, function: action });
          }}
          cancelButton={() => setOpened(undefined)}
        />
      )}
      {question}
    </>
  );
  return { hand, asked };
}
