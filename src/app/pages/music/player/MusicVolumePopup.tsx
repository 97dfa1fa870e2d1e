import { appText } from "#app/translation/appText";
import { Slider } from "#app/widgets/controls/Slider";
import { Overlay } from "#app/widgets/dialogs/Overlay";
import { useSteppedSlider } from "./useSteppedSlider";

const MAX_VOLUME = 30;

interface MusicVolumePopupProps {
  volume: number;
  choose(volume: number): void;
  close(): void;
}

/** Volume slider of a room, in the steps of its host. */
export function MusicVolumePopup({ volume, choose, close }: MusicVolumePopupProps) {
  const { shown, slide } = useSteppedSlider(volume, MAX_VOLUME, choose);
  return (
    <Overlay dim="light" onGround={close} onBack={close}>
      <div className="roomvolume">
        <span>{shown}</span>
        <Slider upright label={appText("音量")} valueText={String(shown)} {...slide} />
      </div>
    </Overlay>
  );
}
