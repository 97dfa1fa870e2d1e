import { appText } from "#app/translation/appText";
import { AlertView, type AlertViewProps } from "./AlertView";

/** An input dialog with a note below its fields. */
export const AlertNoteView = ({ noteInfo, ...props }: AlertViewProps & { noteInfo: string }) => (
  <AlertView {...props} width="wide">
    <p className="note">{appText(noteInfo)}</p>
  </AlertView>
);
