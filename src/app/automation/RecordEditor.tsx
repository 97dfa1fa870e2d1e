import { type ReactNode, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { type CommandableRecord, isPending } from "#app/model/pendingCommands";
import { session } from "#app/model/session";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { DeleteButton } from "#app/widgets/controls/DeleteButton";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { homeNotLoadedText, useIsCloudHomeLoaded } from "#app/widgets/hooks/useIsCloudHomeLoaded";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { EditableWhenReady } from "./EditableWhenReady";
import { type MergeRules, trackChanges } from "./trackChanges";
import { UnconfirmedAdds } from "./UnconfirmedAdds";
import { useReplaceConfirmation } from "./useReplaceConfirmation";

/** Updates these fields of the draft. `minor` changes don't need the unsaved-changes prompt. */
export type UpdateDraft<Draft> = (values: Partial<Draft>, minor?: "minor") => void;

/** How `RecordEditor` reads and deletes records of one type, such as scenes. It stores nothing itself. */
export interface RecordStore<Stored> {
  /** Returns the records of the home, by id. */
  records(): ReadonlyMap<string, Stored>;
  /** Returns the latest version of the record, or `undefined` if it was deleted. */
  newest(record: Stored): Stored | undefined;
  /** Returns whether a new record could be the result of this add request. */
  isSame(record: Stored, sent: Fields): boolean;
  remove(record: Stored, ok: Ok, fail: Fail): void;
}

interface RecordEditorProps<Draft, Stored> extends MergeRules<keyof Draft & string> {
  navigator: Navigator;
  /** The record to edit, or `undefined` to add a new one. */
  record: Stored | undefined;
  store: RecordStore<Stored>;
  title: string;
  /** Text of the unsaved-changes prompt. */
  leaveText: string;
  deleteText: string;
  /** Message if deleting fails. Defaults to the error of the request. */
  deleteFailed?: string;
  /** Text of the loading overlay while the record is being deleted. If omitted, there is no overlay. */
  deletingText?: string;
  draftOf(stored?: Stored): Draft;
  /** Returns the draft without devices and zones that were deleted since it was opened. */
  withoutDeleted(draft: Draft): Draft;
  /** Returns whether the draft is incomplete or invalid, and shows the user why. */
  rejectsDraft(draft: Draft): boolean;
  /** Returns the request body, which always contains the complete record. */
  bodyOf(draft: Draft, stored?: Stored): Fields;
  add(body: Fields, ok: Ok, fail: Fail): void;
  update(body: Fields, ok: Ok, fail: Fail): void;
  /** Renders the form. */
  children(draft: Draft, edit: UpdateDraft<Draft>): ReactNode;
}

type FormProps<Draft, Stored> = RecordEditorProps<Draft, Stored> & { isReady: boolean };

function Form<Draft extends object, Stored extends CommandableRecord>(props: FormProps<Draft, Stored>) {
  const { navigator, record, store, isReady, title, children, ...options } = props;
  const [unconfirmedAdds] = useState(() => new UnconfirmedAdds(store.records, store.isSame));
  /** Returns the record that a save changes, in its newest version, or `undefined` if it adds one. */
  const findStored = (): Stored | undefined => (record ? (store.newest(record) ?? record) : unconfirmedAdds.outcome());
  const [edited, setDraft] = useState(() => options.draftOf(findStored()));
  const [changes] = useState(() => trackChanges(record && edited, options));
  useModelEvents("device", "vdevice", "defence");
  const draft = options.withoutDeleted(edited);
  const [isDeleting, setDeleting] = useState(false);
  const [confirmReplacing, replaceDialog] = useReplaceConfirmation(() => save(true));
  const { sendRequest, ...request } = useRequest();
  const deletion = useRequest();
  const closePage = () => navigator.pop();

  /**
   * Returns whether the state of the record may have changed. Requests contain the state: a stale one could disarm a zone
   * or re-enable a linkage.
   */
  const isStateStale = (stored: Stored | undefined): boolean => {
    if (stored && isPending(stored)) return true;
    return session.outdated && (stored ?? unconfirmedAdds.last) !== undefined;
  };
  /**
   * Returns the draft to save: the stored record with the changes of this user. `onReplace` is called if another phone has
   * changed the same settings.
   */
  const mergeInto = (stored: Stored | undefined, onReplace?: () => void): Draft => {
    if (!stored) return draft;
    // Compare drafts as if they had been saved and loaded again: the buttons of channels add a field that isn't loaded.
    const toBody = (version: Draft) =>
      options.bodyOf(options.draftOf(options.bodyOf(version, stored) as Stored), stored);
    return options.withoutDeleted(changes.merge(edited, options.draftOf(stored), toBody, onReplace));
  };
  const sendChanges = (stored: Stored | undefined, ok: Ok, fail: Fail) => {
    // A retry reuses the generated fields of the last request, so that the cloud treats it as the same record.
    const body = options.bodyOf(mergeInto(stored), stored ?? (unconfirmedAdds.last as Stored | undefined));
    changes.markSent(edited);
    if (stored) options.update(body, ok, fail);
    else options.add(body, ok, unconfirmedAdds.begin(body, fail));
  };

  const save = (isConfirmed = false) => {
    if (!isReady) return toastShow(homeNotLoadedText());
    if (record && !store.newest(record)) return toastShow(appText("已在其他手机上删除，无法保存"));
    const stored = findStored();
    if (isStateStale(stored)) return toastShow(appText("数据加载中"));
    if (deletion.isBusy || options.rejectsDraft(draft)) return;
    let needsConfirmation = false;
    const merged = mergeInto(stored, () => {
      needsConfirmation = !isConfirmed;
    });
    // The missing part may have been deleted on another phone: show the user the merged draft.
    if (options.rejectsDraft(merged)) return setDraft(merged);
    if (needsConfirmation) return confirmReplacing();
    sendRequest({
      title: appText("正在保存"),
      send(ok, fail) {
        if (stored || !unconfirmedAdds.last) sendChanges(stored, ok, fail);
        // The fault that lost the reply may also delay the notice: reload the home to see whether the record was added.
        else InitDataAfterConnect(() => sendChanges(findStored(), ok, fail), fail);
      },
      done: closePage,
    });
  };
  const remove = (toDelete: Stored) => {
    setDeleting(false);
    deletion.sendRequest({
      ...(options.deletingText && { title: options.deletingText }),
      ...(options.deleteFailed && { failToast: options.deleteFailed }),
      // If the record is gone, another phone has deleted it, or the reply to the last attempt was lost.
      send: (ok, fail) => store.remove(toDelete, ok, (failure) => (store.newest(toDelete) ? fail(failure) : ok())),
      done: closePage,
    });
  };
  const { changed, page } = useEditorPage({ navigator, text: options.leaveText, save: () => save(), request });
  const edit: UpdateDraft<Draft> = (values, minor) => {
    if (!minor) changed();
    setDraft((previous) => ({ ...previous, ...values }));
  };
  return (
    <SettingsPage title={title} {...page}>
      <EditableWhenReady isReady={isReady}>
        {children(draft, edit)}
        {record && isCloudLogin() && (
          <DeleteButton title={appText("删除")} disabled={deletion.isBusy} onPress={() => setDeleting(true)} />
        )}
      </EditableWhenReady>
      {record && (
        <PopUpBoxModal
          visible={isDeleting}
          tipMessage={options.deleteText}
          cancleButtonAction={() => setDeleting(false)}
          okButtonAction={() => remove(record)}
        />
      )}
      {replaceDialog}
      {options.deletingText && deletion.loadingOverlay}
    </SettingsPage>
  );
}

/**
 * The page on which a scene, linkage or zone is added, edited or deleted. It is read-only until the home has been
 * loaded from the cloud; then the form starts again with the loaded record.
 */
export function RecordEditor<Draft extends object, Stored extends CommandableRecord>(
  props: RecordEditorProps<Draft, Stored>,
) {
  const isReady = useIsCloudHomeLoaded();
  return <Form key={String(isReady)} {...props} isReady={isReady} />;
}
