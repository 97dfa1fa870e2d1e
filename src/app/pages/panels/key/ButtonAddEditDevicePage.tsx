import { useState } from "react";
import { KeyEditor } from "#app/automation/KeyEditor";
import {
  clearKeyOperation,
  keyOperations,
  numberedKeyOperations,
  storedKey,
} from "#app/automation/panel/keyOperations";
import { hasValue } from "#app/base/hasValue";
import { bindingTo, isBoundTo, type KeyBinding, keyTargets } from "#app/catalogue/panels/keyTargets";
import { terminalKeyPicture } from "#app/catalogue/panels/terminalKeyPicture";
import { isSceneOrReportKey } from "#app/catalogue/panels/terminalPanel";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openDeviceChoice } from "#app/pages/device/choice/openDeviceChoice";
import { appText } from "#app/translation/appText";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { type NameRule, nameRules } from "#app/widgets/inputs/nameRules";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import type { DeviceKeyPlace } from "./openDeviceKeyEditor";

interface DeviceKeyRules {
  rule: NameRule;
  /** Returns the icon number to store. */
  icon(binding: KeyBinding, deviceKey: string): number;
  /** Types whose device can't be selected here, or that have none: messages, service, metering, meters. */
  fixed: readonly number[];
  /** Its buttons have fixed positions: they can't be moved or deleted. */
  isAdapter?: boolean;
}

/** Icon number on a four-inch gateway for devices without their own icon. */
const NO_ICON = 255;

const familyRules: Record<DeviceKeyPlace["family"], DeviceKeyRules> = {
  sevenInch: { rule: nameRules.sevenInchDevice, icon: ({ icon_id }) => Number(icon_id ?? 0), fixed: [] },
  fourInch: {
    rule: nameRules.fourInchDevice,
    icon: ({ icon_id }, deviceKey) => (AppData.gatewayMap.has(deviceKey) ? Number(icon_id ?? NO_ICON) : 0),
    fixed: [17, 19, 50, 51, 52],
  },
  adapter: { rule: nameRules.adapterDevice, icon: () => 0, fixed: [], isAdapter: true },
};

/** Edits a button that controls a device. On four-inch panels it also renames and moves buttons of a fixed kind. */
export function ButtonAddEditDevicePage({ navigator, ...place }: PageProps & DeviceKeyPlace) {
  const { deviceKey } = place;
  const isNew = place.buttonId === undefined;
  const { rule, icon, fixed, isAdapter = false } = familyRules[place.family];
  const [{ initial, opened }] = useState(() => numberedKeyOperations.read(place));
  const [binding, bind] = useState<KeyBinding>(() => {
    const key = storedKey(place);
    // A button that ran a scene until now has no device yet.
    return { icon_id: 0, ...(key && !isSceneOrReportKey(key) && key) };
  });
  useModelEvents("device", "vdevice");
  const isFixed = fixed.includes(Number(binding.button_type));
  // A gateway with a screen is its own gateway.
  const gatewayKey = AppData.deviceMap.get(deviceKey)?.gatewayDeviceKey ?? deviceKey;
  const offered = () => keyTargets(gatewayKey, isAdapter);
  const device = offered().find((target) => isBoundTo(binding, target));

  const pick = (changed: () => void, propose: (name: string) => void) =>
    openDeviceChoice(navigator, "SwitchSettingPage", {
      offered,
      selected: device ? [device] : [],
      isSingle: true,
      done([next], isKept) {
        changed();
        // If the user hasn't changed the device, the button keeps its stored fields, such as the kind of a curtain.
        if (!isKept) bind(bindingTo(next!));
        propose(next!.alias ?? "");
      },
    });
  const buttonFields = () => {
    const { button_type, button_deviceKey = "", button_channel, button_channel_2, button_subtype } = binding;
    return {
      button_type: Number(button_type),
      icon_id: icon(binding, deviceKey),
      button_deviceKey,
      button_channel: Number(button_channel ?? 0),
      ...(hasValue(button_channel_2) && { button_channel_2: Number(button_channel_2) }),
      ...(!isAdapter && Number(button_subtype) && { button_subtype: Number(button_subtype) }),
    };
  };
  return (
    <KeyEditor
      navigator={navigator}
      isNew={isNew}
      initial={{ ...initial, name: initial.name || (place.name ?? "") }}
      opened={opened}
      rule={rule}
      picture={hasValue(binding.button_type) ? terminalKeyPicture(buttonFields()) : "power_off"}
      screens={isAdapter ? undefined : numberedKeyOperations.screens(place)}
      findError={() => (isFixed || binding.button_deviceKey ? undefined : appText("请配置条件"))}
      send={(draft, ok, fail) => keyOperations(place).save(place, draft, buttonFields(), ok, fail)}
      clear={isAdapter ? undefined : clearKeyOperation(place)}
    >
      {(changed, propose) =>
        !isFixed && (
          <div className="rows">
            <CommonCell_PTP
              title={appText("选择设备")}
              value={device?.alias}
              rightImage="common_click_right"
              clickAction={() => pick(changed, propose)}
            />
          </div>
        )
      }
    </KeyEditor>
  );
}
