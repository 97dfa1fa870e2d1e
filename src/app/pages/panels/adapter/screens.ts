import { pages, settingsViews } from "#app/navigation/registers";

pages.add({
  AddBtnSelectTypePanelAdapter: () =>
    import("./AddBtnSelectTypePanelAdapter").then((module) => module.AddBtnSelectTypePanelAdapter),
});

settingsViews.add({ PanelAdapterPage: () => import("./PanelAdapterPage").then((module) => module.PanelAdapterPage) });
