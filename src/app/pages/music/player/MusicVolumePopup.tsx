import { useState } from "react";
import { appText } from "../../../translation/appText";
import { Slider } from "../../../widgets/controls/Slider";
import { Overlay } from "../../../widgets/dialogs/Overlay";

const LOUDEST = 30;

interface MusicVolumePopupProps {
  volume: number;
  choose(volume: number): void;
  close(): void;
}

/** How loud a room is, in the host's own steps. */
export function MusicVolumePopup({ volume, choose, close }: MusicVolumePopupProps) {
  const [finger, hold] = useState<number>();
  const shown = finger ?? volume;
  const volumeAt = (percent: number) => Math.round((percent * LOUDEST) / 100);
  return (
    <Overlay dim="light" onGround={close} leave={close}>
      <div className="roomvolume">
        <span>{shown}</span>
        <Slider
          upright
          label={appText("音量")}
          value={(100 * shown) / LOUDEST}
          valueText={String(shown)}
          round={(percent) => (100 * volumeAt(percent)) / LOUDEST}
          onDrag={(percent) => hold(volumeAt(percent))}
          onRelease={(percent) => {
            hold(undefined);
            choose(volumeAt(percent));
          }}
          onLose={() => hold(undefined)}
        />
      </div>
    </Overlay>
  );
}
