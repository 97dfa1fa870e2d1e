import { useState } from "react";
import { KeyEditor } from "../../automation/KeyEditor";
import { keyForm } from "../../automation/panel/keyForms";
import type { MeterRecord } from "../../base/records";
import { sameId } from "../../base/sameId";
import { terminalKeyPicture } from "../../catalogue/terminalKeyPicture";
import { AppData } from "../../model/AppData";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { nameRules } from "../../widgets/inputs/nameRules";
import { CommonCell_PTP } from "../../widgets/lists/CommonCell_PTP";
import { openDeviceChoice } from "../deviceChoice/openDeviceChoice";
import type { ScreenPlace } from "./openFourInchPages";

/** Registered on a gateway; all others are mounted on a rail, or read by a collector. */
const ON_GATEWAY = 1;
const ON_RAIL = 0;
const isOnGateway = ({ type }: MeterRecord): boolean => sameId(type, ON_GATEWAY);
const typeOf = (meter: MeterRecord | undefined): number => (meter && !isOnGateway(meter) ? 19 : 17);

/** Adds a key that shows what a meter has counted. */
export function ButtonAddElectricityMeter({ navigator, route, panel, screenId }: PageProps & ScreenPlace) {
  const [meter, setMeter] = useState<MeterRecord>();
  const { deviceKey } = panel;
  const place = { form: "fourInch", deviceKey, screenId } as const;
  const { screens, save } = keyForm(place);
  const offered = () =>
    [...AppData.meterMap.values()].filter(
      (other) => sameId(other.type, ON_RAIL) || (isOnGateway(other) && other.deviceKey === deviceKey),
    );
  const choose = (propose: (name: string) => void) =>
    openDeviceChoice(navigator, "SwitchSettingPage", {
      isSingle: true,
      isPlain: true,
      offered,
      chosen: offered().filter(({ meterNo }) => meterNo === meter?.meterNo),
      done([chosen]) {
        setMeter(chosen);
        propose(chosen?.alias ?? "");
      },
    });
  const button_type = typeOf(meter);
  return (
    <KeyEditor
      navigator={navigator}
      route={route}
      isNew
      start={{ screen: screenId }}
      rule={nameRules.fourInchDevice}
      picture={terminalKeyPicture({ button_type })}
      screens={screens?.(place)}
      fault={() => (meter ? undefined : appText("请选择电表"))}
      send={(draft, ok, fail) =>
        save(place, draft, { button_type, button_deviceKey: meter!.meterNo, button_channel: 0 }, ok, fail)
      }
    >
      {(_, propose) => (
        <div className="rows">
          <CommonCell_PTP
            title={appText("选择电表")}
            rightButton={<span className="val one">{meter?.alias}</span>}
            rightImage="common_click_right"
            clickAction={() => choose(propose)}
          />
        </div>
      )}
    </KeyEditor>
  );
}
