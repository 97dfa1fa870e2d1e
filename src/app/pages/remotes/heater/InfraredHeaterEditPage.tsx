import { TRANSPONDER_TEACHING_HINTS } from "#app/automation/remote/teaching";
import { useSavedRemoteState } from "#app/automation/remote/useSavedRemoteState";
import type { VdeviceRecord } from "#app/base/records";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { HeaterRemote } from "./HeaterRemote";
import { INITIAL_HEATER_STATUS, parseHeaterStatus } from "./heaterStatus";

const TEACHING = {
  ...TRANSPONDER_TEACHING_HINTS,
  again: "点击确定，并将遥控器对准指示灯，按下想学习的按键重新学习",
};

/** Control view of a water heater behind an IR blaster. */
export function InfraredHeaterEditPage({ data }: ControlViewProps<VdeviceRecord>) {
  const { vdeviceId, masterDeviceKey } = data;
  const state = useSavedRemoteState(vdeviceId, parseHeaterStatus, INITIAL_HEATER_STATUS);
  return (
    <HeaterRemote remote={{ deviceKey: masterDeviceKey, id: vdeviceId, idType: 2 }} teaching={TEACHING} {...state} />
  );
}
