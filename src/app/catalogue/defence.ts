import type { DefenceBlock } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";
import { appText, textInContext } from "#app/translation/appText";
import type { Uses } from "./Uses";

/** A sensor that triggers the alarm of its security zone when it reports `condition`. */
export const zoneSensor = <Field extends string>(
  condition: Partial<Record<Field, unknown>>,
  text: string,
): Partial<DefenceBlock> & Uses<Field> => ({
  supportSensor: true,
  sensorJsonDefault: () => ({ ...condition }),
  sensorObject: () => ({ message: textInContext("sensor", text), selectedIndex: 0 }),
});

/** A device that sounds the alarm of its zone when it receives `action`. */
export const zoneAlarm = <Field extends string>(
  action: Partial<Record<Field, unknown>>,
): Partial<DefenceBlock> & Uses<Field> => ({
  supportAlarm: true,
  alarmJsonDefault: () => ({ ...action }),
  alarmObject: () => ({ message: appText("报警"), selectedIndex: 0 }),
});

function channelText(channel: number): string {
  const text = `${channel}路`;
  return appText(text).trim();
}

/**
 * A device with a sensor per channel. `field` contains the channel's number, `report` the other fields of its report.
 */
export const sensorPerChannel = (count: number, field: string, report: Fields): Partial<DefenceBlock> => ({
  supportSensor: true,
  sensorJsonDefault: () => ({}),
  inputs: {
    labels: Array.from({ length: count }, (_, index) => channelText(index + 1)),
    condition: (row) => ({ [field]: row + 1, ...report }),
    noneText: appText("请选择一路设备"),
  },
  sensorObject(conditions) {
    const channels = [conditions].flat().map((entry) => Number(entry[field]));
    const message = channels
      .sort((a, b) => a - b)
      .map((channel) => ` ${channelText(channel)}`)
      .join("");
    return { message };
  },
});
