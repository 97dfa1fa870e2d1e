import { reportKeys } from "#app/automation/panel/reportKeys";
import { pages, settingsViews } from "#app/navigation/screenRegistries";

const screens = {
  MultifunctionPanelScreenButtonEditPage: () =>
    import("./MultifunctionPanelScreenButtonEditPage").then((module) => module.MultifunctionPanelScreenButtonEditPage),
};
pages.add(screens);

settingsViews.add({
  MultifunctionPanelScrollComponent: () =>
    import("./MultifunctionPanelScrollComponent").then((module) => module.MultifunctionPanelScrollComponent),
});

reportKeys.add({
  MultifunctionPanelScrollForReport: () =>
    import("./MultifunctionPanelScrollForReport").then((module) => module.MultifunctionPanelScrollForReport),
});

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
