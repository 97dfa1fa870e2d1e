import { pages } from "../../../navigation/registers";

pages.add({ DeviceInfoView: () => import("./DeviceInfoView").then((module) => module.DeviceInfoView) });
