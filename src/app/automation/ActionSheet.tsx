import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { actionForms } from "#app/navigation/screenRegistries";
import { ErrorBoundary, FailedSheet } from "#app/widgets/frames/ErrorBoundary";
import { type SceneListItem, sceneBlockOf } from "./editorItem";
import { SceneActionModal } from "./SceneActionModal";

interface ActionSheetProps {
  item: SceneListItem;
  /** Called with the completed action. */
  okButton(action: Fields): void;
  cancelButton(): void;
}

/**
 * A bottom sheet in which the user sets the action of one device, with the form of its kind. Render it only while it is
 * open.
 */
export function ActionSheet({ item, okButton, cancelButton }: ActionSheetProps) {
  const { deviceModel: device, function: func } = item;
  const Form = actionForms.get(sceneBlockOf(item).actionComponent ?? "");
  const finish = (action: Fields | string) => (typeof action === "string" ? toastShow(action) : okButton(action));
  return (
    <ErrorBoundary standIn={<FailedSheet close={cancelButton} />}>
      <Form
        device={device}
        func={func}
        frame={(form, result) => (
          <SceneActionModal
            device={device}
            deviceView={() => form}
            okButton={() => finish(result())}
            cancelButton={cancelButton}
          />
        )}
      />
    </ErrorBoundary>
  );
}
