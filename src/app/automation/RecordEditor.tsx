import { type ReactNode, useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { type CommandableRecord, isPending } from "#app/model/pendingCommands";
import { session } from "#app/model/session";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { DeleteButton } from "#app/widgets/controls/DeleteButton";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { homeNotLoadedText, useIsCloudHomeLoaded } from "#app/widgets/hooks/useIsCloudHomeLoaded";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { useUnsavedChangesPrompt } from "#app/widgets/hooks/useUnsavedChangesPrompt";
import { EditableWhenReady } from "./EditableWhenReady";
import { mergeDraft } from "./mergeDraft";
import { UnconfirmedAdds } from "./UnconfirmedAdds";

/** Changes these values. What is `minor` is not worth a question when the page is left. */
export type UpdateDraft<Draft> = (values: Partial<Draft>, minor?: "minor") => void;

/** Where records of a sort are kept. */
export interface RecordStore<Stored> {
  /** All that the home has, by their ids. */
  records(): ReadonlyMap<string, Stored>;
  /** The record as the cloud has last told it. */
  newest(record: Stored): Stored | undefined;
  /** Whether a new record is the one that was sent like this. */
  isSame(record: Stored, sent: Fields): boolean;
  remove(record: Stored, ok: Ok, fail: Fail): void;
}

interface RecordEditorProps<Draft, Stored> extends PageProps {
  /** What is edited; without it a new one is made. */
  record: Stored | undefined;
  shelf: RecordStore<Stored>;
  title: string;
  /** Asked of who leaves after a change. */
  leaveText: string;
  deleteText: string;
  /** Told when it can't be deleted; without it, what the request says. */
  deleteFailed?: string;
  /** What lies over the page while it is being deleted. */
  deleteCover?: string;
  draftOf(stored?: Stored): Draft;
  /** The draft without what has left the home since it was opened. */
  stillThere(draft: Draft): Draft;
  /** Fields that only make sense together: a save takes all of them from this phone, or none. */
  linked: readonly (keyof Draft)[];
  /** Whether it can't be saved as it is, which the user is told. */
  isFaulty(draft: Draft): boolean;
  /** What the cloud gets: always the whole record. */
  bodyOf(draft: Draft, stored?: Stored): Fields;
  add(body: Fields, ok: Ok, fail: Fail): void;
  update(body: Fields, ok: Ok, fail: Fail): void;
  /** What is to be edited. */
  children(draft: Draft, edit: UpdateDraft<Draft>): ReactNode;
}

type FormProps<Draft, Stored> = RecordEditorProps<Draft, Stored> & { isReady: boolean };

function Form<Draft extends object, Stored extends CommandableRecord>(props: FormProps<Draft, Stored>) {
  const { navigator, route, record, shelf, isReady, title, children, ...sort } = props;
  // The record handed over may be older than what the cloud has told since.
  const live = () => record && (shelf.newest(record) ?? record);
  const [edited, setDraft] = useState(() => sort.draftOf(live()));
  useModelEvents("device", "vdevice", "defence");
  const draft = sort.stillThere(edited);
  // The draft as it was opened, then as it was sent each time. The empty draft of a new record was never stored.
  const [earlier] = useState(() => (record ? [edited] : []));
  const [isDeleting, setDeleting] = useState(false);
  const { ask, cover, isBusy } = useRequest();
  const deletion = useRequest();
  const [tries] = useState(() => new UnconfirmedAdds(shelf.records, shelf.isSame));
  const leave = () => navigator.remove(route);

  /** Returns the draft to save: the known record with the changes of this user. */
  const mergedWith = (known: Stored | undefined): Draft =>
    known
      ? mergeDraft(
          { earlier: earlier.map(sort.stillThere), edited: draft, newest: sort.draftOf(known) },
          { bodyOf: (other) => sort.bodyOf(other, known), linked: sort.linked },
        )
      : draft;

  const save = () => {
    if (!isReady) return toastShow(homeNotLoadedText());
    const last = tries.last as Stored | undefined;
    const stored = live() ?? tries.outcome();
    // Its state goes along: an old one could disarm the home, or start a linkage again that was stopped.
    const isUnsure = session.outdated ? (stored ?? last) : stored && isPending(stored);
    if (isUnsure) return toastShow(appText("数据加载中"));
    if (deletion.isBusy) return;
    const merged = mergedWith(stored);
    // The missing part may have been deleted on another phone: show the user the merged draft.
    if (sort.isFaulty(merged)) return setDraft(merged);
    const send = (known: Stored | undefined, ok: Ok, fail: Fail) => {
      // What is sent once more stays the same record, also for the cloud.
      const body = sort.bodyOf(mergedWith(known), known ?? last);
      earlier.push(draft);
      if (known) sort.update(body, ok, fail);
      else sort.add(body, ok, tries.begin(body, fail));
    };
    ask({
      title: appText("正在保存"),
      send(ok, fail) {
        if (stored || !last) send(stored, ok, fail);
        // What lost the answer may hold up the notice as well.
        else InitDataAfterConnect(() => send(tries.outcome(), ok, fail), fail);
      },
      done: leave,
    });
  };
  const remove = (doomed: Stored) => {
    setDeleting(false);
    deletion.ask({
      ...(sort.deleteCover && { title: sort.deleteCover }),
      ...(sort.deleteFailed && { failToast: sort.deleteFailed }),
      send: (ok, fail) => shelf.remove(doomed, ok, fail),
      done: leave,
    });
  };
  const { changed, guard, question } = useUnsavedChangesPrompt({ text: sort.leaveText, save, leave, isSaving: isBusy });
  const edit: UpdateDraft<Draft> = (values, minor) => {
    if (!minor) changed();
    setDraft((before) => ({ ...before, ...values }));
  };
  return (
    <SettingsPage title={title} navigator={navigator} act={save} {...guard}>
      <EditableWhenReady isReady={isReady}>
        {children(draft, edit)}
        {record && isCloudLogin() && (
          <DeleteButton title={appText("删除")} disabled={deletion.isBusy} onPress={() => setDeleting(true)} />
        )}
      </EditableWhenReady>
      {record && (
        <PopUpBoxModal
          visible={isDeleting}
          tipMessage={sort.deleteText}
          cancleButtonAction={() => setDeleting(false)}
          okButtonAction={() => remove(record)}
        />
      )}
      {question}
      {cover}
      {sort.deleteCover && deletion.cover}
    </SettingsPage>
  );
}

/** Makes a scene, a linkage or a zone, or changes or deletes one. Until the cloud's home is there it is only shown, and then read anew. */
export function RecordEditor<Draft extends object, Stored extends CommandableRecord>(
  props: RecordEditorProps<Draft, Stored>,
) {
  const isReady = useIsCloudHomeLoaded();
  return <Form key={String(isReady)} {...props} isReady={isReady} />;
}
