import { pages } from "#app/navigation/registers";

pages.add({
  SecurityLinkageAddEdit: () => import("./SecurityLinkageAddEdit").then((module) => module.SecurityLinkageAddEdit),
  SecurityLinkageDelayTime: () =>
    import("./SecurityLinkageDelayTime").then((module) => module.SecurityLinkageDelayTime),
});
