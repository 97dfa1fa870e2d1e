import { pages } from "#app/navigation/registers";

pages.add({ UpdateDevicePage: () => import("./UpdateDevicePage").then((module) => module.UpdateDevicePage) });
