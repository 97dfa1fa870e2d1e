import type { DeviceRecord } from "#app/base/records";
import { measuresLight } from "#app/catalogue/kindGroups";
import { type AirValue, readingOrDefault } from "#app/catalogue/readingOrDefault";
import { isOffline } from "#app/model/isOffline";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import "./environment.css";

interface Measure {
  value: AirValue;
  label: string;
  unit: string;
  picture: string;
}

/** Control view of a sensor, with its last measured values. */
export function EnvironmentStatusPage({ data }: ControlViewProps<DeviceRecord>) {
  const { function: state } = stateOf(data);
  const isSensorOffline = isOffline(data);
  const light: Measure = { value: "illumination", label: appText("光照度"), unit: "Lux", picture: "lightsensor_temp" };
  const measures: Measure[] = [
    ...(measuresLight(data) ? [light] : []),
    { value: "temperature", label: appText("温度"), unit: "℃", picture: "humituresensor_temp" },
    { value: "humidness", label: appText("湿度"), unit: "%RH", picture: "plugin_air_conducted_icon_learned_default" },
  ];
  return (
    <dl className={isSensorOffline ? "measures gone" : "measures"}>
      {measures.map(({ value, label, unit, picture }) => (
        <div key={value}>
          <Picture name={picture} look={isSensorOffline ? "offline" : undefined} className="state" />
          <dt>{label}</dt>
          <dd>
            {readingOrDefault(state, value)}
            <small>{unit}</small>
          </dd>
        </div>
      ))}
    </dl>
  );
}
