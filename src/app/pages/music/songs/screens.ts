import { pages } from "../../../navigation/registers";

pages.add({ SceneSongListPage: () => import("./SceneSongListPage").then((module) => module.SceneSongListPage) });
