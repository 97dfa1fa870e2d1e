import { useEffect, useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import { type Camera, liveAddress, shelfOf } from "#app/communication/cameras/Camera";
import type { PageProps } from "#app/navigation/registers";
import { takeSnapshot } from "#app/platform/media/takeSnapshot";
import { keepShot } from "#app/platform/shots";
import { appText } from "#app/translation/appText";
import { Deck } from "#app/widgets/controls/Deck";
import { Picture } from "#app/widgets/controls/Picture";
import { LiveView } from "#app/widgets/frames/LiveView";
import { Night } from "#app/widgets/frames/Night";
import { TitleView } from "#app/widgets/frames/TitleView";
import { Corners } from "./Corners";
import { lengthText } from "./lengthText";
import { useFilm } from "./useFilm";
import { useStream } from "./useStream";
import { useTalk } from "./useTalk";
import "./cameraView.css";

interface CameraLiveProps extends PageProps {
  camera: Camera;
  title: string;
}

/** What a camera sees now. One hears it, talks through it, and keeps what is to be seen. */
export function CameraLivePage({ navigator, camera, title }: CameraLiveProps) {
  const { state, stream, fault, again } = useStream((done) => liveAddress(camera, done));
  const [isLoud, setLoud] = useState(true);
  const screen = useRef<HTMLVideoElement>(null);
  const talk = useTalk(camera);
  const film = useFilm(camera, stream, screen);
  useEffect(() => void stream?.mute(!isLoud), [stream, isLoud]);

  const isPlaying = state === "playing";
  const keepPicture = async () => {
    const picture = await takeSnapshot(screen.current!);
    if (!picture) throw new Error("no picture");
    await keepShot(shelfOf(camera), { taken: Date.now(), picture });
    toastShow(appText("保存成功"));
  };
  return (
    <Night className="cameralive">
      <TitleView title={title} navigator={navigator} isShowMenu={false} navBackgroundColor="none" />
      <LiveView picture={stream?.picture} isEnded={state === "ended"} fault={fault} again={again} screen={screen}>
        {state === "loading" && <i className="turn coming" role="status" aria-label={appText("加载中")} />}
        <Corners>
          <button
            type="button"
            className="lower left"
            aria-label={appText("声音")}
            aria-pressed={isLoud}
            onClick={() => setLoud(!isLoud)}
          >
            <Picture name={isLoud ? "live_loud" : "live_silent"} />
          </button>
        </Corners>
      </LiveView>
      <Deck
        keys={[
          {
            title: "截图",
            picture: "live_snapshot",
            disabled: !isPlaying,
            press: () => void keepPicture().catch(() => toastShow(appText("保存失败"))),
          },
          {
            title: "对讲",
            picture: "live_talk",
            look: "main",
            isOn: talk.isTalking,
            disabled: !isPlaying && !talk.isTalking,
            press: talk.turn,
          },
          {
            title: "录像",
            picture: "live_film",
            isOn: film.isRunning,
            says: film.isRunning ? lengthText(film.length) : undefined,
            disabled: !isPlaying,
            press: film.turn,
          },
        ]}
      />
    </Night>
  );
}
