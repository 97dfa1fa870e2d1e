import type { DeviceRecord, MeterRecord } from "#app/base/records";
import { isCollectorMeter } from "#app/catalogue/kindGroups";
import { findMeter } from "#app/model/meters";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { EnergyHistory } from "./EnergyHistory";
import { MeterControls } from "./MeterControls";
import { MeterReadings } from "./MeterReadings";
import { railReading } from "./railReading";
import "#app/pages/device/metering.css";
import "./energy.css";

/**
 * Control view of a meter for a home, whose readings are stored in the cloud. A rail meter is also a device, which can
 * switch and limit the circuit.
 */
export function GuidewayAmmeter({ data }: ControlViewProps<DeviceRecord | MeterRecord>) {
  const { electricity, current, power } = railReading(data);
  const total = { electricity: Number(electricity) || 0 };
  const { voltage } = stateOf(data).function;
  return (
    <div className="metering energy meter">
      {isCollectorMeter(data) ? (
        <MeterReadings values={total} />
      ) : (
        <>
          <MeterControls record={data as DeviceRecord} />
          <MeterReadings values={{ ...total, voltage, current: current || 0, power: power || 0 }} />
        </>
      )}
      <EnergyHistory deviceKey={findMeter(data)?.meterNo ?? ""} type="line" />
    </div>
  );
}
