import type { DeviceLinkBlock } from "../base/attachInfo";

/** Keys that start a linkage when pressed; `keyword` is the field by which the device reports the key. */
export const touchTrigger = (keyword: "channel" | "button_id"): DeviceLinkBlock => ({
  supportTrigger: true,
  triggerCategory: ["touch"],
  keyword: { touch: [keyword] },
  charType: { touch: "int" },
  triggerComponent: "TouchDeviceLinkPage",
  triggerArray: [],
  triggerObject: () => ({ message: "", selectedIndex: 0 }),
  triggerNewJsonByCategory: (category, keys) => (category === "touch" ? { enum: keys } : undefined),
});
