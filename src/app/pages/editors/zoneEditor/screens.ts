import { pages } from "#app/navigation/screenRegistries";

const screens = {
  SecurityLinkageAddEdit: () => import("./SecurityLinkageAddEdit").then((module) => module.SecurityLinkageAddEdit),
  SecurityLinkageDelayTime: () =>
    import("./SecurityLinkageDelayTime").then((module) => module.SecurityLinkageDelayTime),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
