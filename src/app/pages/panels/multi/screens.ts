import { reportKeys } from "#app/automation/panel/reportKeys";
import { pages, settingsViews } from "#app/navigation/registers";

pages.add({
  MultifunctionPanelScreenButtonEditPage: () =>
    import("./MultifunctionPanelScreenButtonEditPage").then((module) => module.MultifunctionPanelScreenButtonEditPage),
});

settingsViews.add({
  MultifunctionPanelScrollComponent: () =>
    import("./MultifunctionPanelScrollComponent").then((module) => module.MultifunctionPanelScrollComponent),
});

reportKeys.add({
  MultifunctionPanel: () =>
    import("./MultifunctionPanelScrollForReport").then((module) => module.MultifunctionPanelScrollForReport),
});
