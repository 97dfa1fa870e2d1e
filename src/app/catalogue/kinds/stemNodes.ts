import type { AttachInfo } from "../../base/attachInfo";
import { channelSensor, channelTexts } from "../defence";
import type { Description } from "../describe";
import { panel } from "./panels";

/** Four dry contacts, to which keys or sensors are wired. */
const stemNode = (configComponent: string, own?: Description): AttachInfo =>
  panel(configComponent, "d_online_four_way_contact", { configuration: { configList: [] }, ...own });

/** Each contact can be a sensor of a security zone; `field` holds its number. */
const zoneSensors = (field: string): Description => ({
  securityLinkSelectComponent: "FourStemNodeSecurityLinkageComponent",
  securityLinkTriggerArray: channelTexts(4),
  defence: channelSensor(field),
});

export const fourStemNodeObj = stemNode("FourStemNode", { ...zoneSensors("button_id"), maxVirtualNumber: 2 });
export const newFourStemNodeObj = stemNode("FourStemNode");

/** The later ones also have lamps on channels of their own. */
const newStemNode = (maxVirtualNumber: number): AttachInfo =>
  stemNode("FourStemNodeNew", {
    ...zoneSensors("channel_id"),
    isShowSaveBtn: true,
    hasVdevice: true,
    maxVirtualNumber,
  });

export const fourStemNodeObj_new = newStemNode(2);
export const fourStemNodeObj_new_3 = newStemNode(3);
