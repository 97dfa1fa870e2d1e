import type { DefenceBlock } from "../base/attachInfo";
import type { Fields } from "../base/records";
import { appText } from "../translation/appText";

/** A device whose report of `condition` sets off the security zone that it belongs to. */
export const zoneSensor = (condition: Fields, text: string): Partial<DefenceBlock> => ({
  supportSensor: true,
  sensorJsonDefault: () => ({ ...condition }),
  sensorObject: () => ({ message: appText(text), selectedIndex: 0 }),
});

/** A device that sounds when its zone is set off, by writing `action`. */
export const zoneAlarm = (action: Fields): Partial<DefenceBlock> => ({
  supportAlarm: true,
  alarmJsonDefault: () => ({ ...action }),
  alarmObject: () => ({ message: appText("报警"), selectedIndex: 0 }),
});

/** The labels of channels to choose from. */
export const channelTexts = (count: number): string[] =>
  Array.from({ length: count }, (_, index) => appText(`${index + 1}路`));

/** A device whose channels are sensors one by one; `field` holds the channel's number. */
export const channelSensor = (field: string): Partial<DefenceBlock> => ({
  supportSensor: true,
  sensorJsonDefault: () => ({}),
  sensorObject(chosen) {
    const channels = [chosen].flat().map((entry) => Number(entry[field]));
    const message = channels
      .sort((a, b) => a - b)
      .map((channel) => ` ${channel}${appText("路")}`)
      .join("");
    return { message };
  },
});
