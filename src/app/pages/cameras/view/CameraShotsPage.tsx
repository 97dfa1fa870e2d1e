import { useState } from "react";
import { formatTime, today } from "#app/base/formatDate";
import { toastShow } from "#app/base/toast";
import { albumKey, type Camera } from "#app/communication/cameras/Camera";
import type { PageProps } from "#app/navigation/screenRegistries";
import { type Capture, deleteCapture, listCaptures } from "#app/platform/cameraAlbum";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { ListPage } from "#app/widgets/frames/ListPage";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { RefreshView } from "#app/widgets/frames/RefreshView";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { Clips } from "./Clips";
import { ShotPicture, ShotView } from "./ShotView";
import "./cameraView.css";

interface CameraShotsProps extends PageProps {
  camera: Camera;
  kind: "film" | "picture";
}

const TEXTS = {
  film: { title: "手机录像", question: "是否删除该录像", none: "none_film" },
  picture: { title: "截图相册", question: "是否删除该照片", none: "none_picture" },
};

/** Formats the time as "05-18 18:40". */
function takenText({ taken }: Capture): string {
  const time = new Date(taken);
  return `${today(time).slice(5)} ${formatTime(time.getHours(), time.getMinutes())}`;
}

/** The videos or snapshots that the user has saved from a camera. */
export function CameraShotsPage({ navigator, camera, kind }: CameraShotsProps) {
  /** A string is the error message. */
  const [loaded, setLoaded] = useState<Capture[] | string>();
  const [selectedId, setSelectedId] = useState<string>();
  const [isConfirming, setConfirming] = useState(false);
  const read = () =>
    listCaptures(albumKey(camera)).then(
      (all) => setLoaded(all.filter(({ film }) => (film !== undefined) === (kind === "film"))),
      () => setLoaded(appText("加载失败，点击重试")),
    );
  useOnMount(() => void read());

  const shots = Array.isArray(loaded) ? loaded : [];
  const selectedShot = shots.find(({ id }) => id === selectedId);
  const remove = () => {
    setConfirming(false);
    deleteCapture(selectedShot!.id).then(read, () => toastShow(appText("删除失败")));
  };
  const clips = shots.map((shot) => ({
    id: shot.id,
    picture: <ShotPicture file={shot.picture} />,
    title: takenText(shot),
    length: shot.length,
  }));
  return (
    <ListPage
      title={appText(TEXTS[kind].title)}
      navigator={navigator}
      className="cameraclips"
      actionText={appText("删除")}
      onAction={selectedShot && (() => setConfirming(true))}
    >
      {selectedShot && <ShotView key={selectedShot.id} shot={selectedShot} />}
      <div className="rest">
        {typeof loaded === "string" && <RefreshView text={loaded} refresh={read} />}
        {loaded?.length === 0 && <NoneInfoView imageSource={TEXTS[kind].none} info={appText("暂无数据")} />}
        <Clips clips={clips} isAlbum={kind === "picture"} selected={selectedId} choose={setSelectedId} />
      </div>
      <PopUpBoxModal
        visible={isConfirming}
        tipMessage={appText(TEXTS[kind].question)}
        cancleButtonAction={() => setConfirming(false)}
        okButtonAction={remove}
      />
    </ListPage>
  );
}
