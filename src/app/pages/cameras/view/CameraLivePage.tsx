import { useEffect, useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import { albumKey, type Camera, getLiveUrl } from "#app/communication/cameras/Camera";
import type { PageProps } from "#app/navigation/screenRegistries";
import { saveCapture } from "#app/platform/cameraAlbum";
import { takeSnapshot } from "#app/platform/media/takeSnapshot";
import { appText } from "#app/translation/appText";
import { LargeButtonBar } from "#app/widgets/controls/LargeButtonBar";
import { Picture } from "#app/widgets/controls/Picture";
import { DarkBackground } from "#app/widgets/frames/DarkBackground";
import { LiveView } from "#app/widgets/frames/LiveView";
import { TitleView } from "#app/widgets/frames/TitleView";
import { durationText } from "./durationText";
import { useStream } from "./useStream";
import { useTalk } from "./useTalk";
import { useVideoRecorder } from "./useVideoRecorder";
import { VideoOverlay } from "./VideoOverlay";
import "./cameraView.css";

interface CameraLiveProps extends PageProps {
  camera: Camera;
  title: string;
}

/** Live video of a camera, with audio, two-way talk, snapshots and recordings. */
export function CameraLivePage({ navigator, camera, title }: CameraLiveProps) {
  const { state, stream, error, again } = useStream((ok, fail) => getLiveUrl(camera, ok, fail));
  const [isLoud, setLoud] = useState(true);
  const screen = useRef<HTMLVideoElement>(null);
  const talk = useTalk(camera);
  const recorder = useVideoRecorder(camera, stream, screen);
  useEffect(() => void stream?.mute(!isLoud), [stream, isLoud]);

  const isPlaying = state === "playing";
  const saveSnapshot = async () => {
    const picture = await takeSnapshot(screen.current!);
    if (!picture) throw new Error("no picture");
    await saveCapture(albumKey(camera), { taken: Date.now(), picture });
    toastShow(appText("保存成功"));
  };
  return (
    <DarkBackground className="cameralive">
      <TitleView title={title} navigator={navigator} isShowMenu={false} navBackgroundColor="none" />
      <LiveView picture={stream?.picture} isEnded={state === "ended"} error={error} again={again} screen={screen}>
        {state === "loading" && <i className="turn coming" role="status" aria-label={appText("加载中")} />}
        <VideoOverlay>
          <button
            type="button"
            className="lower left"
            aria-label={appText("声音")}
            aria-pressed={isLoud}
            onClick={() => setLoud(!isLoud)}
          >
            <Picture name={isLoud ? "live_loud" : "live_silent"} />
          </button>
        </VideoOverlay>
      </LiveView>
      <LargeButtonBar
        keys={[
          {
            title: "截图",
            picture: "live_snapshot",
            disabled: !isPlaying,
            press: () => void saveSnapshot().catch(() => toastShow(appText("保存失败"))),
          },
          {
            title: "对讲",
            picture: "live_talk",
            look: "main",
            isOn: talk.isTalking,
            disabled: !isPlaying && !talk.isTalking,
            press: talk.toggleTalk,
          },
          {
            title: "录像",
            picture: "live_film",
            isOn: recorder.isRunning,
            text: recorder.isRunning ? durationText(recorder.length) : undefined,
            disabled: !isPlaying,
            press: recorder.toggleRecording,
          },
        ]}
      />
    </DarkBackground>
  );
}
