import { actionForms, controlViews, pages, settingsViews, triggerPickers } from "../../navigation/registers";

const view = () => import("../../widgets/frames/ComingSoon").then((module) => module.ComingSoonView);

pages.add({ ComingSoonPage: () => import("../../widgets/frames/ComingSoon").then((module) => module.ComingSoonPage) });
controlViews.add({ ComingSoonView: view });
settingsViews.add({ ComingSoonView: view });
actionForms.add({
  ComingSoonForm: () => import("../../widgets/frames/ComingSoon").then((module) => module.ComingSoonForm),
});
triggerPickers.add({ ComingSoonPicker: () => import("./ComingSoonPicker").then((module) => module.ComingSoonPicker) });
