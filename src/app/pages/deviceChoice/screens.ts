import { pages } from "../../navigation/registers";

pages.add({ ChoiceDeviceView: () => import("./ChoiceDeviceView").then((module) => module.ChoiceDeviceView) });
