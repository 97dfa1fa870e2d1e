import type { AttachInfo } from "#app/base/attachInfo";
import { sensorPerChannel } from "../defence";
import type { DeviceKindDescription } from "../describe";
import { describePanel } from "./panels";

/** Four dry contacts for wired buttons or sensors. */
const stemNode = (configComponent: string, own?: DeviceKindDescription): AttachInfo =>
  describePanel(configComponent, "d_online_four_way_contact", { configuration: { configList: [] }, ...own });

export const fourStemNodeObj = stemNode("FourStemNode", {
  defence: sensorPerChannel(4, "button_id", { state: 1 }),
  maxVirtualNumber: 2,
  reportRule: "stemNode",
});
export const newFourStemNodeObj = stemNode("FourStemNode", { reportRule: "stemNode" });

/** Later models also have their own lamp channels. */
const newStemNode = (maxVirtualNumber: number): AttachInfo =>
  stemNode("FourStemNodeNew", {
    defence: sensorPerChannel(4, "channel_id", { channel_state: 1 }),
    isShowSaveBtn: true,
    hasVdevice: true,
    lacksChannels: true,
    maxVirtualNumber,
  });

export const fourStemNodeObj_new = newStemNode(2);
export const fourStemNodeObj_new_3 = newStemNode(3);

export const stemNodeKinds = {
  fourStemNode: fourStemNodeObj,
  fourStemNodeNew: fourStemNodeObj_new,
  fourStemNodeNew3: fourStemNodeObj_new_3,
  newfourStemNode: newFourStemNodeObj,
};
