import { useState } from "react";
import { toggleItem } from "#app/base/toggleItem";
import { HAND_WAVES, type Wave } from "#app/catalogue/panels/lcdPanel";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { Box } from "#app/widgets/dialogs/PopUpBox";
import "./HandWaveDialog.css";

export function handWaveText(waves: readonly Wave[]): string {
  if (waves.length > 1) return appText("从左至右、从右至左挥手触发");
  if (waves.length === 0) return appText("未配置手势");
  return waves[0] === "right" ? appText("从左至右挥手触发") : appText("从右至左挥手触发");
}

interface WaveBoxProps {
  selected: readonly Wave[];
  /** Returns the name of the other button that would lose a wave. */
  otherKeyName(wave: Wave): string | undefined;
  done(waves: Wave[]): void;
  cancel(): void;
}

/** Dialog for selecting the hand waves that trigger a button. */
export function HandWaveDialog({ selected, otherKeyName, done, cancel }: WaveBoxProps) {
  const [waves, setWaves] = useState(selected);
  const toggle = (wave: Wave) => setWaves(toggleItem(waves, wave));
  const buttons = [
    { text: appText("取消"), action: cancel },
    { text: appText("确定"), action: () => done([...waves]) },
  ];
  return (
    <Box title={appText("手势")} buttons={buttons}>
      <div className="waves">
        {HAND_WAVES.map((wave) => {
          const isSelected = waves.includes(wave);
          const other = otherKeyName(wave);
          const currentUse = other && `${appText("现用于：")}${other}`;
          return (
            <button
              type="button"
              key={wave}
              className={isSelected ? "sel" : ""}
              aria-pressed={isSelected}
              aria-description={currentUse}
              onClick={() => toggle(wave)}
            >
              <Picture name={`wave_${wave}`} />
              <span>{handWaveText([wave])}</span>
              {currentUse && <i aria-hidden>{currentUse}</i>}
              <SelectionMark isSelected={isSelected} />
            </button>
          );
        })}
      </div>
    </Box>
  );
}
