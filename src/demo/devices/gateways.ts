import { channels, lampChannels } from "./channels";
import type { DeviceKinds } from "./DeviceKind";
import { fourInchTerminal } from "./terminals";

/** Gateways, by type name. */
export const gateways = {
  gateway: { typeName: "智能网关", function: {} },
  gatewayFourInch: {
    typeName: "四寸屏网关",
    function: { switch_ch1: true, switch_ch2: false },
    channels: lampChannels(2),
    onOffCommand: (isOn, channel) => ({ [`switch_ch${channel}`]: isOn }),
    ...fourInchTerminal,
  },
  multifunctionalGateway: { typeName: "多功能网关", function: { alarm: false } },
  diraruGateway: { typeName: "单向网关", function: {} },
  blueToothGateway: { typeName: "蓝牙插座网关", function: {} },
} satisfies DeviceKinds;

/** Indoor stations, by type name. */
export const intercoms = {
  intercom: { typeName: "室内机", function: {} },
  intercomDNAKE: {
    typeName: "八防区室内机",
    function: {},
    // The alarm inputs.
    channels: channels(["入户门", "V_TYPE_INDOOR_DOOR"], ["窗户", "V_TYPE_INDOOR_CURTAIN"]),
  },
} satisfies DeviceKinds;
