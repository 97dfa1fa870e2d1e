import { TRANSPONDER_TEACHING } from "../../automation/remote/teaching";
import { useKeptState } from "../../automation/remote/useKeptState";
import type { VdeviceRecord } from "../../base/records";
import type { ControlViewProps } from "../../navigation/registers";
import { HeaterRemote } from "./HeaterRemote";
import { HEATER_UNKNOWN, readHeater } from "./heaterStatus";

/** In the sheet over the home tab: a water heater that a transponder reaches. */
export function InfraredHeaterEditPage({ data }: ControlViewProps<VdeviceRecord>) {
  const { vdeviceId, masterDeviceKey } = data;
  const state = useKeptState(vdeviceId, readHeater, HEATER_UNKNOWN);
  return (
    <HeaterRemote
      remote={{ deviceKey: masterDeviceKey, id: vdeviceId, idType: 2 }}
      teaching={TRANSPONDER_TEACHING}
      {...state}
    />
  );
}
