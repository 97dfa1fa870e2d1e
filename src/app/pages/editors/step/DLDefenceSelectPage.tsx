import { useState } from "react";
import { withSelection } from "#app/automation/editorItem";
import { getDisplayDefenceArray } from "#app/automation/itemLists";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import type { ZoneChoiceInputs } from "./openZones";

/**
 * The page on which the user selects the zones that a step arms. To disarm a zone instead, the user switches it in the
 * list of steps.
 */
export function DLDefenceSelectPage({ navigator, defenceList, defenceCallBack }: PageProps & ZoneChoiceInputs) {
  const [zones, setZones] = useState(() => getDisplayDefenceArray(defenceList));
  const save = () => {
    defenceCallBack(zones);
    navigator.pop();
  };
  const { changed, page } = useEditorPage({ navigator, save });
  const toggle = (index: number) => {
    changed();
    setZones(zones.with(index, withSelection(zones[index]!)));
  };
  return (
    <SettingsPage title={appText("选择安防联动")} {...page}>
      <div className="rows">
        {zones.map((zone, index) => (
          <CommonCell_PTP
            key={zone.defenceId}
            cHeight={55}
            showImageTitleLine
            leftImage={zone.icon}
            leftLook="plain"
            title={zone.name}
            isSelected={zone.function !== undefined}
            clickAction={() => toggle(index)}
          />
        ))}
      </div>
      {zones.length === 0 && <NoneInfoView imageSource="home_none_device" info={appText("没有可支持设备")} />}
    </SettingsPage>
  );
}
