import { pages } from "../../navigation/registers";

pages.add({ UpdateDevicePage: () => import("./UpdateDevicePage").then((module) => module.UpdateDevicePage) });
