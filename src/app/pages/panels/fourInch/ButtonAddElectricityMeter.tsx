import { useState } from "react";
import { KeyEditor } from "#app/automation/KeyEditor";
import { keyOperations } from "#app/automation/panel/keyOperations";
import type { MeterRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { terminalKeyPicture } from "#app/catalogue/panels/terminalKeyPicture";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openDeviceChoice } from "#app/pages/device/choice/openDeviceChoice";
import { appText } from "#app/translation/appText";
import { nameRules } from "#app/widgets/inputs/nameRules";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import type { ScreenPlace } from "./openFourInchPages";

/** Types of meters: registered on a gateway, or mounted on a rail. Others are read by a collector. */
const ON_GATEWAY = 1;
const ON_RAIL = 0;
const isOnGateway = ({ type }: MeterRecord): boolean => sameId(type, ON_GATEWAY);
const typeOf = (meter: MeterRecord | undefined): number => (meter && !isOnGateway(meter) ? 19 : 17);

/** Adds a button that shows the energy that a meter has counted. */
export function ButtonAddElectricityMeter({ navigator, panel, screenId }: PageProps & ScreenPlace) {
  const [meter, setMeter] = useState<MeterRecord>();
  const { deviceKey } = panel;
  const place = { family: "fourInch", deviceKey, screenId } as const;
  const { screens, save } = keyOperations(place);
  const offered = () =>
    [...AppData.meterMap.values()].filter(
      (other) => sameId(other.type, ON_RAIL) || (isOnGateway(other) && other.deviceKey === deviceKey),
    );
  const choose = (changed: () => void, propose: (name: string) => void) =>
    openDeviceChoice(navigator, "SwitchSettingPage", {
      isSingle: true,
      isPlain: true,
      offered,
      selected: offered().filter(({ meterNo }) => meterNo === meter?.meterNo),
      done([chosen]) {
        changed();
        setMeter(chosen);
        propose(chosen?.alias ?? "");
      },
    });
  const button_type = typeOf(meter);
  return (
    <KeyEditor
      navigator={navigator}
      isNew
      initial={{ screen: screenId }}
      rule={nameRules.fourInchDevice}
      picture={terminalKeyPicture({ button_type })}
      screens={screens?.(place)}
      findError={() => (meter ? undefined : appText("请选择电表"))}
      send={(draft, ok, fail) =>
        save(place, draft, { button_type, button_deviceKey: meter!.meterNo, button_channel: 0 }, ok, fail)
      }
    >
      {(changed, propose) => (
        <div className="rows">
          <CommonCell_PTP
            title={appText("选择电表")}
            value={meter?.alias}
            rightImage="common_click_right"
            clickAction={() => choose(changed, propose)}
          />
        </div>
      )}
    </KeyEditor>
  );
}
