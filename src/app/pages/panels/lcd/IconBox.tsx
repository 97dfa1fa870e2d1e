import { useState } from "react";
import type { LcdGeneration } from "#app/catalogue/panels/lcdPanel";
import { iconName } from "#app/catalogue/panels/lcdPanel";
import { requireLcdSingleImage } from "#app/catalogue/panels/lcdScreens";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { Box } from "#app/widgets/dialogs/PopUpBox";
import "./IconBox.css";

const COUNT: Record<LcdGeneration, number> = { old: 21, new: 27 };

interface IconBoxProps {
  generation: LcdGeneration;
  /** Name of its current icon. */
  currentIcon: string;
  /** Called with `undefined` if none was selected. */
  done(icon: number | undefined): void;
  cancel(): void;
}

/** Dialog for the icon of a button. */
export function IconBox({ generation, currentIcon, done, cancel }: IconBoxProps) {
  const [selected, select] = useState<number>();
  const buttons = [
    { text: appText("取消"), action: cancel },
    { text: appText("确定"), action: () => done(selected) },
  ];
  return (
    <Box title={appText("图标")} buttons={buttons}>
      <div className="lcdicons">
        {Array.from({ length: COUNT[generation] }, (_, icon) => {
          const isSelected = icon === selected;
          return (
            <button
              type="button"
              key={icon}
              className={isSelected ? "sel" : ""}
              aria-current={iconName(icon) === currentIcon}
              aria-label={`${appText("图标")} ${icon + 1}`}
              aria-pressed={isSelected}
              onClick={() => select(icon)}
            >
              <Picture
                name={requireLcdSingleImage(iconName(icon), isSelected ? "white" : "gray", "default", generation)!}
              />
            </button>
          );
        })}
      </div>
    </Box>
  );
}
