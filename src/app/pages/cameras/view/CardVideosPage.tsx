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
const newestFirst = (a: Recording, b: Recording): number => b.begin.localeCompare(a.begin);

/** The recordings on a camera's SD card, by day. */
export function CardVideosPage({ navigator, camera }: PageProps & { camera: Camera }) {
  const [day, setDay] = useState(today);
  const [isPicking, setPicking] = useState(false);
  const [round, setRound] = useState(0);
  /** A string is the error message. */
  const [loaded, setLoaded] = useState<Recording[] | string>();
  const [selectedId, setSelectedId] = useState<string>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new `round` is another try
  useEffect(() => {
    let isObsolete = false;
    setLoaded(undefined);
    setSelectedId(undefined);
    const show = (result: Recording[] | string) => !isObsolete && setLoaded(result);
    getRecordings(camera, day, (list) => show(list.sort(newestFirst)), show);
    return () => {
      isObsolete = true;
    };
  }, [day, round]);

  const list = Array.isArray(loaded) ? loaded : [];
  const playing = list.find(({ id }) => id === selectedId);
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
            <button
              type="button"
              className="start"
              aria-label={appText("播放")}
              onClick={() => setSelectedId(first.id)}
            >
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
        {loaded === undefined && <WaitingView text={appText("加载中")} />}
        {typeof loaded === "string" && <RefreshView text={loaded} refresh={() => setRound(round + 1)} />}
        {loaded?.length === 0 && <RefreshView text={appText("暂无数据")} refresh={() => setRound(round + 1)} />}
        <Clips clips={clips} selected={selectedId} choose={setSelectedId} />
      </div>
      {isPicking && (
        <CalendarOfDayView
          date={day}
          onPick={(date) => {
            setDay(date);
            setPicking(false);
          }}
          onClose={() => setPicking(false)}
        />
      )}
    </ListPage>
  );
}
