import { useEffect, useRef, useState } from "react";
import type { Capture } from "#app/platform/cameraAlbum";
import { useIsPageVisible } from "#app/widgets/hooks/useIsPageVisible";
import { PlayBar } from "./PlayBar";
import { useBlobAddress } from "./useBlobAddress";
import { VideoOverlay } from "./VideoOverlay";

export function ShotPicture({ file }: { file: Blob }) {
  const address = useBlobAddress(file);
  return address && <img src={address} alt="" />;
}

function FilmPlayer({ film, length }: { film: Blob; length: number }) {
  const address = useBlobAddress(film);
  const video = useRef<HTMLVideoElement>(null);
  const [at, setAt] = useState(0);
  const [isRunning, setRunning] = useState(false);
  const isVisible = useIsPageVisible();
  useEffect(() => {
    if (!isVisible) video.current!.pause();
  }, [isVisible]);
  const play = () => void video.current!.play().catch(() => {});
  return (
    <>
      {/* biome-ignore lint/a11y/useMediaCaption: there are no captions for the user's own videos */}
      <video
        ref={video}
        src={address}
        autoPlay
        playsInline
        onTimeUpdate={({ currentTarget }) => setAt(currentTarget.currentTime)}
        onPlay={() => setRunning(true)}
        onPause={() => setRunning(false)}
      />
      <PlayBar
        at={at}
        length={length}
        isRunning={isRunning}
        togglePlay={() => (isRunning ? video.current!.pause() : play())}
        seek={(newTime) => {
          video.current!.currentTime = newTime;
          setAt(newTime);
        }}
      />
    </>
  );
}

/** Large view of a saved video or snapshot. */
export const ShotView = ({ shot }: { shot: Capture }) => (
  <div className="view">
    {shot.film ? (
      <FilmPlayer film={shot.film} length={shot.length ?? 1} />
    ) : (
      <>
        <ShotPicture file={shot.picture} />
        <VideoOverlay />
      </>
    )}
  </div>
);
