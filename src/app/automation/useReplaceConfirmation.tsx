import { type ReactNode, useState } from "react";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";

/** Asks the user to confirm before a save replaces what another phone has saved. Render the returned dialog. */
export function useReplaceConfirmation(replace: () => void): [confirmReplacing: () => void, dialog: ReactNode] {
  const [isOpen, setOpen] = useState(false);
  const dialog = (
    <PopUpBoxModal
      visible={isOpen}
      tipMessage={appText("其他手机已修改相同的设置，是否覆盖？")}
      cancleButtonAction={() => setOpen(false)}
      okButtonAction={() => {
        setOpen(false);
        replace();
      }}
    />
  );
  return [() => setOpen(true), dialog];
}
