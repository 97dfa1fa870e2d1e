import type { DefenceRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

/** Opens the editor of a zone. Omit `defence` to add a new one. */
export const openZoneEditor = (navigator: Navigator, defence?: DefenceRecord): void =>
  navigator.push({
    name: "SecurityLinkageAddEdit",
    component: "SecurityLinkageAddEdit",
    params: { ...(defence && { defence }) },
  });
