import { type ReactNode, useRef, useState } from "react";
import type { ActionHand } from "./ActionRow";
import { ActionSheet } from "./ActionSheet";
import { type EditorItem, type SceneListItem, sceneBlock, switched } from "./editorItem";
import { useDeletion } from "./useDeletion";

/** Puts another item in the place of one; without another it is gone. */
type Put = (item: EditorItem, next?: EditorItem) => void;

/** What a touch does to rows of actions: they are switched at once, told in a sheet, deleted by a long press. `asked` is to be drawn. */
export function useActionHand(put: Put): { hand: ActionHand; asked: ReactNode } {
  const [opened, setOpened] = useState<SceneListItem>();
  const [askDeletion, question] = useDeletion<EditorItem>((item) => put(item));
  const newest = useRef(put);
  newest.current = put;
  const [hand] = useState<ActionHand>(() => ({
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
