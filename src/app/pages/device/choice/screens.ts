import { pages } from "#app/navigation/registers";

pages.add({ ChoiceDeviceView: () => import("./ChoiceDeviceView").then((module) => module.ChoiceDeviceView) });
