import { type ReactNode, useRef, useState } from "react";
import type { ActionHandlers } from "./ActionRow";
import { ActionSheet } from "./ActionSheet";
import { type EditorItem, type SceneListItem, sceneBlockOf, withSwitchAction } from "./editorItem";
import { useDeleteConfirmation } from "./useDeleteConfirmation";

/** Replaces an item by `next`, or removes it if `next` is omitted. */
type Put = (item: EditorItem, next?: EditorItem) => void;

/**
 * Returns the event handlers for action rows: buttons switch an item directly, a tap opens the action sheet, a long
 * press deletes the item after a confirmation. Render `dialogs`.
 */
export function useActionHandlers(put: Put): { handlers: ActionHandlers; dialogs: ReactNode } {
  const [opened, setOpened] = useState<SceneListItem>();
  const [askDeletion, question] = useDeleteConfirmation<EditorItem>((item) => put(item));
  const latestPut = useRef(put);
  latestPut.current = put;
  const [handlers] = useState<ActionHandlers>(() => ({
    tap(item) {
      const { showAlert, actionComponent } = sceneBlockOf(item);
      if (showAlert && actionComponent) setOpened(item as SceneListItem);
    },
    longPress: askDeletion,
    switchItem: (item, state) => latestPut.current(item, withSwitchAction(item, state)),
  }));
  const dialogs = (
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
  return { handlers, dialogs };
}
