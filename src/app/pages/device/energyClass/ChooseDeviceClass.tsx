import { useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { DESELECTED_CLASS, energyClassOf, isNoClass, replaceClassInTag } from "#app/catalogue/classTag";
import { session } from "#app/model/session";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { openEnergyClasses } from "#app/pages/device/openEnergyClasses";
import { updateDeviceField, WRITE_DELAY_MS } from "#app/pages/device/updateDeviceField";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useEnergyClasses } from "#app/widgets/hooks/useEnergyClasses";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";

/** Selects the energy class of a device. A tap saves it. */
export function ChooseDeviceClass({ deviceData, navigator }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { classes, setClasses, sendRequest, loadingOverlay } = useEnergyClasses();
  const [isOpen, setOpen] = useState(false);
  /** The selected class while it is being saved. */
  const [pendingClass, setPendingClass] = useState<string>();
  const selected = pendingClass ?? energyClassOf(deviceData);

  const choose = (tapped: string) => {
    const next = tapped === selected ? DESELECTED_CLASS : tapped;
    const end = () => setPendingClass(undefined);
    setPendingClass(next);
    sendRequest({
      delay: WRITE_DELAY_MS,
      send: (ok, fail) =>
        updateDeviceField(deviceData.deviceKey, "tag", (device) => replaceClassInTag(device, next), ok, fail),
      done: end,
      failed: end,
    });
  };
  return (
    <div className="rows">
      <button type="button" className="row" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
        <span className="one">{appText("选择分项：")}</span>
        {/* The cached home doesn't contain the class. */}
        {!isOpen && session.loaded && (
          <span className="val one">{isNoClass(selected) ? appText(selected) : selected}</span>
        )}
        <Picture name={isOpen ? "common_down" : "common_click_right"} className="go" />
      </button>
      {isOpen && (
        <>
          {classes?.map((name) => (
            <CommonCell_PTP key={name} title={name} isSelected={name === selected} clickAction={() => choose(name)} />
          ))}
          <CommonCell_PTP
            title={appText("分项管理")}
            rightImage="common_click_right"
            clickAction={() => openEnergyClasses(navigator, { changeBlock: setClasses })}
          />
        </>
      )}
      {loadingOverlay}
    </div>
  );
}
