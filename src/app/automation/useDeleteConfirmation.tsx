import { type ReactNode, useState } from "react";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";

/** Asks the user to confirm before a row of an editor is deleted. Render the returned dialog. */
export function useDeleteConfirmation<Row>(
  remove: (row: Row) => void,
): [confirmDeletion: (row: Row) => void, dialog: ReactNode] {
  const [toDelete, setToDelete] = useState<{ row: Row }>();
  const question = (
    <PopUpBoxModal
      visible={toDelete !== undefined}
      tipMessage={appText("是否删除该条配置信息")}
      cancleButtonAction={() => setToDelete(undefined)}
      okButtonAction={() => {
        setToDelete(undefined);
        if (toDelete) remove(toDelete.row);
      }}
    />
  );
  return [(row) => setToDelete({ row }), question];
}
