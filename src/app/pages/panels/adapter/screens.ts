import { pages, settingsViews } from "#app/navigation/screenRegistries";

const screens = {
  AddBtnSelectTypePanelAdapter: () =>
    import("./AddBtnSelectTypePanelAdapter").then((module) => module.AddBtnSelectTypePanelAdapter),
};
pages.add(screens);

settingsViews.add({ PanelAdapterPage: () => import("./PanelAdapterPage").then((module) => module.PanelAdapterPage) });

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
