import type { ItemTarget } from "#app/base/attachInfo";
import type { Fields, Id, VdeviceRecord } from "#app/base/records";
import { fullUnitStatus, switchRefusal, unitStatus } from "#app/model/vrvStatus";
import { onOffText } from "../actions";
import { degreesText, returnStringAir, returnStringSpeedAir } from "../climateWords";
import { createSpeechBlock } from "../createSpeechBlock";
import { describeVirtual } from "../describe";
import { channelLabel } from "./channels";

const addressOf = ({ channel, outdoorAddr }: ItemTarget): Fields => ({
  slave_addr: Number(channel),
  slave_outdoor_addr: Number(outdoorAddr),
});

/** An indoor unit of an air conditioner. Its master identifies it by its address and that of its outdoor unit. */
export const vVRVObj = describeVirtual({
  group: "air",
  picture: "d_online_vrv",
  component: "VRVAirControl",
  isShowHomePage: true,
  isCountDevice: true,
  isSupportTouchControlSwitch: true,
  onOffState: (master, channel, outdoorAddr) => Boolean(unitStatus(master, channel, outdoorAddr)?.["slave_switch"]),
  switchStateString(master, channel?: Id, outdoorAddr?: Id) {
    const entry = unitStatus(master, channel, outdoorAddr);
    if (!entry) return onOffText(false);
    const { slave_mode, slave_speed, slave_temperature } = entry;
    return [returnStringAir(slave_mode), returnStringSpeedAir(slave_speed), degreesText(slave_temperature)].join("|");
  },
  scene: {
    supportCommon: true,
    showSwitch: true,
    jsonDefault: (item) => ({ ...addressOf(item), slave_switch: true }),
    jsonAccordState: (state, current, item = {}) =>
      Object.assign(current ?? addressOf(item), { slave_switch: state === "on" }),
    actionObject: ({ slave_switch }) => channelLabel(slave_switch),
    stored: {
      list: "slave_status",
      read: (command, { channel, outdoorAddr }) => unitStatus(command, channel, outdoorAddr),
    },
  },
  speech: {
    support: true,
    onOff(record, isOn, ok, fail) {
      const unit = record as VdeviceRecord;
      const error = switchRefusal(unit);
      if (error) return fail(error);
      const command = { slave_status: [{ ...fullUnitStatus(unit), slave_switch: isOn }] };
      createSpeechBlock(() => command).onOff!(record, isOn, ok, fail);
    },
  },
  touchControl: {
    getDeviceInfo(record) {
      const { masterDeviceKey, channel, outdoorAddr } = record as VdeviceRecord;
      const selectedDevice = {
        button_deviceKey: masterDeviceKey,
        button_channel: channel,
        button_channel_2: outdoorAddr,
      };
      return { button_type: 6, selectedDevice };
    },
  },
  LCD: { screenType: () => 7 },
});
