import { useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { publishToConfigWithResult, publishWithResult } from "#app/communication/command/Mqtt";
import { stateOf } from "#app/model/stateInfo";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { Toggle } from "#app/widgets/controls/Toggle";
import { Limite_Guidevay_Modal } from "./Limite_Guidevay_Modal";
import { useMeterSwitch } from "./useMeterSwitch";
import { writeLimit } from "./writeLimit";

/** The power limit is part of the meter's configuration, the energy limit is part of its state. */
const LIMITS = [
  {
    type: "power",
    name: "越限保护",
    picture: "side_defence_line",
    part: "configuration",
    write: publishToConfigWithResult,
  },
  {
    type: "electricity",
    name: "用电量限制",
    picture: "icon_electricity_limite",
    part: "function",
    write: publishWithResult,
  },
] as const;

/** Rows that switch a meter and set its limits. */
export function MeterControls({ record }: { record: DeviceRecord }) {
  const { isOn, toggle, layers } = useMeterSwitch(record);
  const [limit, setLimit] = useState<(typeof LIMITS)[number]>();
  const label = appText("开关").trim();
  return (
    <>
      <div className="row">
        <Picture name="icon_switch" />
        <span className="one">{label}</span>
        <Toggle label={label} isOn={isOn} onFlip={toggle} />
      </div>
      {LIMITS.map((row) => (
        <button type="button" className="row" key={row.type} onClick={() => setLimit(row)}>
          <Picture name={row.picture} />
          <span className="one">{appText(row.name)}</span>
          <Picture name="common_click_right" className="go" />
        </button>
      ))}
      {limit && (
        <Limite_Guidevay_Modal
          type={limit.type}
          values={stateOf(record)[limit.part]}
          close={() => setLimit(undefined)}
          onValues={(value) => writeLimit(limit.write, record, value)}
        />
      )}
      {layers}
    </>
  );
}
