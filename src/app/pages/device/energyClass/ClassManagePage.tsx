import type { PageProps } from "#app/navigation/screenRegistries";
import type { EnergyClassListInputs } from "#app/pages/device/openEnergyClasses";
import { appText, textInContext } from "#app/translation/appText";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useEnergyClasses } from "#app/widgets/hooks/useEnergyClasses";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { openClassEditor } from "./openClassEditor";

/** Lists the energy classes of the account. */
export function ClassManagePage({ navigator, changeBlock }: PageProps & EnergyClassListInputs) {
  const { classes, read, loadingOverlay } = useEnergyClasses(changeBlock);
  const edit = (chooseInfo: string) => openClassEditor(navigator, { chooseInfo, editBlock: read });
  return (
    <SettingsPage
      title={textInContext("energy", "设置")}
      navigator={navigator}
      actionText={appText("新增")}
      onAction={() => edit("")}
    >
      <div className="rows">
        {classes?.map((name) => (
          <CommonCell_PTP
            key={name}
            title={appText(name)}
            rightImage="common_click_right"
            clickAction={() => edit(name)}
          />
        ))}
      </div>
      {classes?.length === 0 && <NoneInfoView imageSource="home_none_device" info={appText("暂无数据")} />}
      {loadingOverlay}
    </SettingsPage>
  );
}
