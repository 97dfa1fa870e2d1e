import { controlViews, pages, settingsViews } from "../../navigation/registers";

const view = () => import("./ComingSoon").then((module) => module.ComingSoonView);

pages.add({ ComingSoonPage: () => import("./ComingSoon").then((module) => module.ComingSoonPage) });
controlViews.add({ ComingSoonView: view });
settingsViews.add({ ComingSoonView: view });
