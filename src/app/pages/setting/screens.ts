import { pages } from "../../navigation/registers";

pages.add({ SettingPage: () => import("./SettingPage").then((module) => module.SettingPage) });
