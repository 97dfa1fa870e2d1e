import { useEffect, useState } from "react";
import { today } from "#app/base/formatDate";
import { type Camera, getRecordings, type Recording } from "#app/communication/cameras/Camera";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { ListPage } from "#app/widgets/frames/ListPage";
import { RefreshView } from "#app/widgets/frames/RefreshView";
import { WaitingView } from "#app/widgets/frames/WaitingView";
import { CalendarOfDayView } from "#app/widgets/inputs/CalendarOfDayView";
import { Clips } from "./Clips";
import { RecordingPlayer } from "./RecordingPlayer";
import "./cameraView.css";

const timeOf = (text: string): number => new Date(text.replace(" ", "T")).getTime();
const lengthOf = ({ begin, end }: Recording): number => Math.max(1, (timeOf(end) - timeOf(begin)) / 1000 || 0);
const newestFirst = (one: Recording, other: Recording): number => other.begin.localeCompare(one.begin);

/** The recordings on a camera's SD card, by day. */
export function CardVideosPage({ navigator, camera }: PageProps & { camera: Camera }) {
  const [day, setDay] = useState(today);
  const [isPicking, setPicking] = useState(false);
  const [round, setRound] = useState(0);
  /** A string is the error message. */
  const [found, setFound] = useState<Recording[] | string>();
  const [chosen, choose] = useState<string>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new `round` is another try
  useEffect(() => {
    let isOver = false;
    setFound(undefined);
    choose(undefined);
    getRecordings(camera, day, (ok, list, message) => {
      if (!isOver) setFound(ok ? [...list].sort(newestFirst) : message);
    });
    return () => {
      isOver = true;
    };
  }, [day, round]);

  const list = Array.isArray(found) ? found : [];
  const playing = list.find(({ id }) => id === chosen);
  const first = list[0];
  const clips = list.map((recording) => ({
    id: recording.id,
    picture: recording.picture && <img src={recording.picture} alt="" loading="lazy" />,
    title: recording.begin.slice(11, 16),
    length: lengthOf(recording),
  }));
  return (
    <ListPage title={appText("SD卡录像")} navigator={navigator} className="cameraclips">
      {playing ? (
        <RecordingPlayer key={playing.id} recording={playing} length={lengthOf(playing)} />
      ) : (
        <div className="view">
          {first?.picture && <img src={first.picture} alt="" />}
          {first && (
            <button type="button" className="start" aria-label={appText("播放")} onClick={() => choose(first.id)}>
              <Picture name="film_play" />
            </button>
          )}
        </div>
      )}
      <button type="button" className="row dated" aria-haspopup="dialog" onClick={() => setPicking(true)}>
        <span className="one">{day}</span>
        <Picture name="common_down.png" className="go" />
      </button>
      <div className="rest">
        {found === undefined && <WaitingView text={appText("加载中")} />}
        {typeof found === "string" && <RefreshView text={found} refresh={() => setRound(round + 1)} />}
        {found?.length === 0 && <RefreshView text={appText("暂无数据")} refresh={() => setRound(round + 1)} />}
        <Clips clips={clips} chosen={chosen} choose={choose} />
      </div>
      {isPicking && (
        <CalendarOfDayView
          date={day}
          last={today()}
          onPick={(date) => {
            setDay(date);
            setPicking(false);
          }}
          leave={() => setPicking(false)}
        />
      )}
    </ListPage>
  );
}
