import type { AttachInfo, ItemTarget } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";
import { sensorPerChannel, zoneAlarm, zoneSensor } from "../defence";
import { type DeviceKindDescription, describe, describeVirtual, type ReportedState } from "../describe";
import { LAMP_KIND, picturesOfLoad } from "../loadKinds";
import { choiceTrigger, triggerBlock } from "../triggers";
import { indoorIcon } from "../virtualKinds";
import { listedSpeech, switchField } from "./channels";

const sounder = zoneAlarm({ switch_ch1: true });

/** An indoor station, which answers the door. */
const indoorStation = (own: DeviceKindDescription): AttachInfo =>
  describe({
    picture: "d_online_indoor_new",
    group: "intercom",
    boundAs: "indoorStation",
    deviceLink: triggerBlock("OtherDeviceLinkPage", { unknow: choiceTrigger([["IC打卡", { ic_card: true }]]) }),
    ...own,
  });

export const intercomObj = indoorStation({ defence: { ...zoneSensor({ switch_ch1: true }, "上报报警"), ...sounder } });

const alarmOf = ({ channel, deviceType }: ItemTarget): Fields => ({ channel, type: deviceType, alarm: true });

/** An indoor station with eight alarm inputs. */
export const intercomDNAKEObj = indoorStation({
  defence: { ...sensorPerChannel(8, "channel", { alarm: true }), ...sounder },
});

/** An alarm input of an indoor station. It is a sensor for zones, and can't be switched. */
export const vIndoorObj = describeVirtual({
  ...picturesOfLoad(LAMP_KIND),
  group: "lamp",
  component: "SwitchPage",
  getDeviceIcon(type) {
    const picture = indoorIcon(type);
    return {
      iconOnline: picture,
      iconOffline: picture,
      iconStateOn: picture,
      iconStateOff: picture,
      iconStateStop: picture,
    };
  },
  onOffState: (unit, channel) => Boolean(unit[switchField(channel)]),
  speech: listedSpeech,
  defence: { ...zoneSensor({}, "报警"), ...sounder, sensorJsonDefault: alarmOf },
});

/**
 * A door monitor behind a power-line converter. Its buttons are for what the family is about to do, such as leaving.
 */
export const fermaxMonitorObj = describe<ReportedState<"button_id">>({
  picture: "d_online_fermaxMonitor",
  group: "security",
  reportRule: "plcConverter",
  isSupportReplace: true,
  deviceLink: triggerBlock("DeviceLinkageTriggerFermaxMonitor", {
    unknow: choiceTrigger(
      ["在家", "就餐", "聚会", "外出"].map((label, index) => [label, { button_id: index + 1 }] as const),
      -1,
    ),
  }),
});

export const intercomKinds = {
  intercom: intercomObj,
  intercomDNAKE: intercomDNAKEObj,
};
