import type { Fields, MeterRecord } from "#app/base/records";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { EnergyHistory } from "./EnergyHistory";
import { MeterReadings } from "./MeterReadings";
import "#app/pages/device/metering.css";
import "./energy.css";

/** Control view of a meter whose readings are in its own record. Its history has a value for every minute. */
export function CollectorMeter({ data }: ControlViewProps<MeterRecord & Fields>) {
  const { meterNo = "", electricity, voltage, current, power } = data;
  return (
    <div className="metering energy meter">
      <MeterReadings values={{ electricity: electricity === "" ? 0 : electricity, voltage, current, power }} />
      <EnergyHistory deviceKey={meterNo} type="line" isByMinute />
    </div>
  );
}
