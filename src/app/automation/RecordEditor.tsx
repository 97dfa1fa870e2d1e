import { type ReactNode, useState } from "react";
import { isCloudLogin } from "../base/flags";
import type { Fields, SceneRecord } from "../base/records";
import { toastShow } from "../base/toast";
import { DelScene, type UpdateScene } from "../communication/requests/SceneRequests";
import { AppData } from "../model/AppData";
import { session } from "../model/session";
import type { PageProps } from "../navigation/registers";
import { appText } from "../translation/appText";
import { RoundTextButton } from "../widgets/controls/RoundTextButton";
import { PopUpBoxModal } from "../widgets/dialogs/PopUpBox";
import { SettingsPage } from "../widgets/frames/SettingsPage";
import { useModel } from "../widgets/hooks/useModel";
import { useRequest } from "../widgets/hooks/useRequest";
import { useSaveQuestion } from "../widgets/hooks/useSaveQuestion";
import "./RecordEditor.css";

export interface RecordEditorProps extends PageProps {
  /** The scene or the linkage to edit; without it a new one is made. */
  sceneData?: SceneRecord;
}

/** Changes these values. What is `minor` is not worth a question when the page is left. */
export type Edit<Draft> = (values: Partial<Draft>, minor?: "minor") => void;

interface Sort<Draft> {
  title: string;
  /** Asked of who leaves after a change. */
  leaveText: string;
  deleteText: string;
  /** Told when it can't be deleted; without it, what the request says. */
  deleteFailed?: string;
  /** What lies over the page while it is being deleted. */
  deleteCover?: string;
  draftOf(stored?: SceneRecord): Draft;
  /** The draft without what has left the home since it was opened. */
  stillThere(draft: Draft): Draft;
  /** Whether it can't be saved as it is, which the user is told. */
  isFaulty(draft: Draft): boolean;
  /** What the cloud gets: always the whole record. */
  bodyOf(draft: Draft, stored?: SceneRecord): Fields;
  send: typeof UpdateScene;
  /** What is to be edited. */
  children(draft: Draft, edit: Edit<Draft>): ReactNode;
}

type FormProps<Draft> = RecordEditorProps & Sort<Draft> & { isReady: boolean };

function Form<Draft>({ navigator, route, sceneData, isReady, title, children, ...sort }: FormProps<Draft>) {
  // The record handed over may be older than what the cloud has told since.
  const live = () => sceneData && (AppData.sceneMap.get(String(sceneData.sceneId)) ?? sceneData);
  const [edited, setDraft] = useState(() => sort.draftOf(live()));
  useModel("device", "vdevice", "defence");
  const draft = sort.stillThere(edited);
  const [isDeleting, setDeleting] = useState(false);
  const { ask, cover, isBusy } = useRequest();
  const deletion = useRequest();
  const leave = () => navigator.remove(route);

  const save = () => {
    if (!isReady) return toastShow(appText(session.failed ? "数据加载失败" : "数据加载中"));
    if (deletion.isBusy || sort.isFaulty(draft)) return;
    ask({
      title: appText("正在保存"),
      send: (ok, fail) => sort.send(sort.bodyOf(draft, live()), ok, fail),
      done: leave,
    });
  };
  const remove = (record: SceneRecord) => {
    setDeleting(false);
    deletion.ask({
      ...(sort.deleteCover && { title: sort.deleteCover }),
      ...(sort.deleteFailed && { failToast: sort.deleteFailed }),
      send: (ok, fail) => DelScene(record, ok, fail),
      done: leave,
    });
  };
  const { changed, guard, question } = useSaveQuestion({ text: sort.leaveText, save, leave, isSaving: isBusy });
  const edit: Edit<Draft> = (values, minor) => {
    if (!minor) changed();
    setDraft((before) => ({ ...before, ...values }));
  };
  return (
    <SettingsPage title={title} navigator={navigator} act={save} {...guard}>
      <div className="recordedit" inert={!isReady}>
        {children(draft, edit)}
        {sceneData && isCloudLogin() && (
          <RoundTextButton
            title={appText("删除")}
            disabled={deletion.isBusy}
            onPress={() => setDeleting(true)}
            customStyle={{ background: "var(--danger)", marginTop: 20 }}
          />
        )}
      </div>
      {sceneData && (
        <PopUpBoxModal
          visible={isDeleting}
          tipMessage={sort.deleteText}
          cancleButtonAction={() => setDeleting(false)}
          okButtonAction={() => remove(sceneData)}
        />
      )}
      {question}
      {cover}
      {sort.deleteCover && deletion.cover}
    </SettingsPage>
  );
}

/**
 * Makes a scene or a linkage, or changes or deletes one. The phone's copy of the home and a gateway lack some of what actions are
 * for: they would be gone with the save. So it is only shown until the cloud's home is there, and then read anew.
 */
export function RecordEditor<Draft>(props: RecordEditorProps & Sort<Draft>) {
  useModel("startGetAlarmList");
  const isReady = session.loaded && isCloudLogin();
  return <Form key={String(isReady)} {...props} isReady={isReady} />;
}
