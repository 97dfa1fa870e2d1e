import { pages } from "#app/navigation/registers";

pages.add({ DeviceInfoView: () => import("./DeviceInfoView").then((module) => module.DeviceInfoView) });
