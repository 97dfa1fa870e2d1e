import type { Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { METER_VALUES } from "./measured";

const READINGS = [
  { key: "electricity", name: "总用电量", picture: "icon_electricity_on", unit: "kW·h" },
  ...METER_VALUES,
];

/** Rows for the measured values in `values`. Unknown ones are shown as N/A. */
export const MeterReadings = ({ values }: { values: Fields }) =>
  READINGS.filter(({ key }) => key in values).map(({ key, name, picture, unit }) => {
    const value = values[key] ?? "";
    return (
      <div className="row" key={key}>
        <Picture name={picture} />
        <span className="one">
          {appText(name) + appText("：")}
          {value === "" ? <span className="unknown">N/A</span> : <b>{value + unit}</b>}
        </span>
      </div>
    );
  });
