import type { DefenceRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

/** Without a zone a new one is made. */
export const openZoneEditor = (navigator: Navigator, defence?: DefenceRecord): void =>
  navigator.push({
    name: "SecurityLinkageAddEdit",
    component: "SecurityLinkageAddEdit",
    params: { ...(defence && { defence }) },
  });
